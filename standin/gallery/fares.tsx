/*
 * Shows fare rules, fare rows, a VIP price and insurance, mostly on flights fetched from the
 * backend. useFlight supplies the first flight found for a route, and each sample that needs one
 * shows a hint or nothing until it arrives. From that flight the samples derive their variants by
 * laying a few fields over the found cabin, so the rest of the data stays real. Rules are fetched
 * only when the popup asks for them, while insurance is loaded as soon as its flight is there.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { CabinItem } from '~/components/flights/fares/CabinItem'
import type { RuledCabin, RuledLeg } from '~/components/flights/fares/fareRules'
import { RulePopup } from '~/components/flights/fares/RulePopup'
import { VipPrice } from '~/components/flights/fares/VipPrice'
import { Insurance } from '~/components/flights/insurance/Insurance'
import { InsuranceItem } from '~/components/flights/insurance/InsuranceItem'
import type { InsuranceChoice } from '~/components/flights/insurance/insuranceLines'
import { Cards } from '~/components/kit/chrome/Page'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { type FareOffer, toCabinFare } from '~/services/flights/fareOffers'
import { RuleInfo } from '~/services/flights/flights'
import type { CabinPrice } from '~/services/methods/flights'
import { SubItems } from '../../src/parked/flights/SubItems'
import { type FoundFlight, foundFlights } from './frame/foundFlights'
import { Row, Sample } from './frame/Sample'

/**
 * Worked out once when the module loads, so the flight searches and the insurance condition below
 * agree on the day.
 */
const day = dayjs().add(30, 'day').format('YYYY-MM-DD')

/**
 * Gives undefined while the search runs and also when it finds nothing, so callers can't tell the
 * two apart and show the same thing for both.
 */
function useFlight(to: string, kind: 'B' | 'A'): FoundFlight | undefined {
  const [flight, setFlight] = useState<FoundFlight>()
  // An effect may return only a cleanup function or undefined, and void keeps the promise from
  // being returned. The search runs again when the route or kind changes.
  useEffect(() => void foundFlights('SHA', to, day, kind).then(([found]) => setFlight(found)), [to, kind])
  return flight
}

const cabin: RuledCabin = {
  CabinName: '经济舱',
  FlightCOS: 'K',
  DiscountRate: 6.2,
  BigCustomerCode: 'LT88',
  BriefRule: { Change: '156|-2', Refund: '234|-2', Baggage: '20KG|10KG' },
  FareRule: null,
}
const [shanghai, beijing] = [{ cityNameCn: '上海' }, { cityNameCn: '北京' }]
/**
 * Both legs share one cabin object, so a change to cabin shows in either direction. Its FareRule
 * is null, and the popup that gets these legs is given no getRule.
 */
const both: RuledLeg[] = [
  { Departure: shanghai, Arrival: beijing, selectedCabin: cabin },
  { Departure: beijing, Arrival: shanghai, selectedCabin: cabin },
]

/** A fare whose rules are fetched by the first tap. */
function FoundFare() {
  const flight = useFlight('BJS', 'B')
  // Kept apart from the flight, because the rule arrives by a later request of its own.
  const [rule, setRule] = useState<RuledCabin['FareRule']>()
  if (!flight) return <p>先在手机上登录</p>
  const { selectedCabin } = flight
  const letter = selectedCabin.Cabin

  async function getRule() {
    // The check above doesn't narrow flight inside a hoisted function declaration, so TypeScript
    // needs it again here.
    if (!flight) return
    showLoading()
    const reply = await RuleInfo.GetFareRuleDetailServing({
      Departure: flight.Departure.airportCode,
      Arrival: flight.Arrival.airportCode,
      FlightNumber: flight.FlightNumber,
      DepartureDate: flight.DepartureDate,
      Airline: flight.MarketingAirline,
      Cabins: [{ Cabin: letter, AdultBasePrice: selectedCabin.BasePrice }],
    })
    // Comes before the look at reply.ok, so that a failed reply takes the loading overlay away
    // too.
    hideLoading()
    // One cabin was asked for, so the first in the reply is the one wanted. A failed reply leaves
    // rule as it was, and a later call can ask again.
    if (reply.ok) setRule(reply.value.Cabins[0])
  }

  // FareRule comes after the spread and so wins over what the found cabin carries. Once getRule
  // has set the rule, the next render hands it to the popup through this object.
  const fare: RuledCabin = { ...selectedCabin, CabinName: '经济舱', FlightCOS: letter, FareRule: rule }
  return <RulePopup data={[{ ...flight, selectedCabin: fare }]} getRule={getRule} />
}

const breach = { Id: 1, SysKey: 'HighestCabin', Value: 'Y', Name: '最高舱位限制经济舱' }

function Offers() {
  const flight = useFlight('BJS', 'B')
  if (!flight) return <p>先在手机上登录</p>
  // The overrides are laid over the found cabin before toCabinFare runs, so they pass through the
  // conversion like backend data. offer() gives the fare as found; offer({ ReissueAmt: 570 })
  // gives the same fare with that one field replaced.
  const offer = (more: Partial<CabinPrice> = {}): FareOffer => ({
    fare: toCabinFare({ ...flight.selectedCabin, ...more }, { isPrivate: false, ticketType: 0 }),
    flights: [flight],
  })
  const book = () => showToast({ title: '预订' })
  const broken = { IsConformPolicy: false, BreachPolicies: [breach], BookingYcabin: true, Seats: '2' }
  // Three berths copied from one fare, differing only in price and in the key made from it, such
  // as '780'. The prices must stay distinct for the keys to be so. _berthList below gets just the
  // first of them.
  const BerthList = [780, 940, 1260].map((Price) => ({
    ...offer().fare,
    FQKey: String(Price),
    Price,
    AgencyCode: '',
    CabinName: '经济舱',
  }))
  return (
    <ul>
      {[offer(), offer(broken)].map((each, place) => (
        <li key={place}>
          <CabinItem offer={each} onBook={book} />
        </li>
      ))}
      <li>
        <CabinItem offer={offer({ ReissueAmt: 570 })} toChange onBook={book} />
      </li>
      <li>
        <CabinItem offer={offer()} isAbroad onBook={book} />
      </li>
      <li>
        <CabinItem offer={offer()} isAbroad toChange onBook={book} onAskPrice={book} />
      </li>
      <li>
        <SubItems val={{ ...flight, BerthList, _berthList: BerthList.slice(0, 1) }} onSubItemClick={book} />
      </li>
    </ul>
  )
}

/**
 * Has to describe the same trip that Insurances searches for: Shanghai to PAR on the shared day.
 * The two are passed to Insurance together, so change them together.
 */
const abroad: FlightSearchCondition = {
  tripType: 0,
  ticketType: 1,
  adultQty: 1,
  childQty: 0,
  isPrivate: false,
  berthType: 'ALL',
  departures: [{ cityCode: 'SHA', cityName: '上海', isDomestic: true }],
  arrivals: [{ cityCode: 'PAR', cityName: '巴黎', isDomestic: false }],
  departureDates: [day],
  officeIds: [],
}

const Insurances = observer(() => {
  const flight = useFlight('PAR', 'A')
  const [insurance, setInsurance] = useState<Insurance>()
  useEffect(() => {
    // Without a flight, found is undefined and the optional call skips the whole chain, including
    // then. The new Insurance enters state only after load has finished, so InsuranceItem is never
    // mounted with one that is still loading.
    const found = flight && new Insurance({ selectedFlights: [flight], param: abroad })
    void found?.load(null).then(() => setInsurance(found))
  }, [flight])
  // A snapshot taken at each change of the item. It is undefined before the first change, and the
  // code element stays empty until then.
  const [choice, setChoice] = useState<InsuranceChoice[]>()
  if (!insurance) return null
  return (
    <>
      <InsuranceItem isEditing insurance={insurance} onChange={() => setChoice(insurance.getInsuranceResult())} />
      <code>
        {choice
          ?.map(({ ProductName, AdultPrice, ChildPrice }) => `${ProductName} ${AdultPrice} ${ChildPrice}`)
          .join(', ')}
      </code>
    </>
  )
})

export default function Fares() {
  return (
    <>
      <Sample name="RulePopup: as the backend has it, there and back without rules, one text">
        <FoundFare />
        <RulePopup data={both} />
        <RulePopup
          showDescribe
          data={[{ selectedCabin: { Rule: '退票：起飞前收取￥200<br />改期：收取￥100<br/>误机：不得退票' } }]}
          renderContent="退改签"
        />
      </Sample>
      <Sample name="CabinItem: as the backend has it, against the policy, a change, abroad, a change abroad; SubItems">
        <Offers />
      </Sample>
      <Sample name="VipPrice">
        <Row>
          <VipPrice grade={3} price={742} content="升级企业VIP③，预计再省￥38" />
        </Row>
      </Sample>
      <Sample name="InsuranceItem" bare>
        <Cards>
          <Insurances />
        </Cards>
      </Sample>
    </>
  )
}
