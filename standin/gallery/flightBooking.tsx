/*
 * Puts the parts of a flight booking page together around one Booking store, for four kinds of
 * trip. Choosing a kind drops the current store, searches for a matching flight, builds a booking
 * from it with sample travellers and reasons, loads certificate types and insurance, and only then
 * shows the result. FilledIn takes over from there: it moves between filling in and confirming,
 * with one Form that checks the fields in between.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { Booking } from '~/components/flights/booking/Booking'
import { AgreementItem } from '~/components/flights/terms/AgreementItem'
import { Cards } from '~/components/kit/chrome/Page'
import { Form } from '~/components/kit/forms/Form'
import { Segmented } from '~/components/kit/forms/Segmented'
import type { TravellingEmployee } from '~/components/travellers/records'
import { reasonOptions } from '~/services/booking/bookingForm'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { ProductCategory } from '~/services/codes/productCategory'
import type { BreachPolicyItem } from '~/services/methods/flights'
import { CertificateInfo, categoryOf } from '~/services/travellers/travellers'
import { type FoundFlight, foundFlights } from './frame/foundFlights'
import { Sample } from './frame/Sample'

const day = dayjs().add(30, 'day').format('YYYY-MM-DD')

/**
 * The single source of the Kind type and of the options in the switch, so a kind added here
 * appears in both.
 */
const kinds = ['domestic', 'private', 'abroad', 'change'] as const
type Kind = (typeof kinds)[number]

/**
 * The search and the store both read from this, so the flight found fits the booking. 'change'
 * gets the same condition as 'domestic'; what sets it apart is toChange in bookingOf.
 */
const conditions = (kind: Kind): FlightSearchCondition => ({
  tripType: 0,
  ticketType: kind === 'abroad' ? 1 : 0,
  adultQty: 1,
  childQty: 0,
  isPrivate: kind === 'private',
  berthType: 'ALL',
  departures: [{ cityCode: 'SHA', cityName: '上海', isDomestic: true }],
  arrivals: [
    kind === 'abroad'
      ? { cityCode: 'PAR', cityName: '巴黎', isDomestic: false }
      : { cityCode: 'BJS', cityName: '北京', isDomestic: true },
  ],
  departureDates: [day],
  officeIds: [],
})

const names = ['陈思远', '林若溪', '欧阳慕容·阿卜杜热合曼·买买提艾力', '王建国', '赵敏']
/**
 * The index makes each PersonCode and certificate number distinct, '0' to '4', while the other
 * details are shared. The same card object is both the only proof and the default certificate.
 */
const staff = names.map((PersonName, place): TravellingEmployee => {
  const card = { Name: 'ID', Value: `31010419900101271${place}`, CertificateName: '身份证' }
  return {
    PersonCode: String(place),
    PersonName,
    PersonLastNameEN: 'CHEN',
    PersonFirstNameEN: 'SIYUAN',
    Sex: 1,
    CompanyCode: 'C01',
    DepartmentCode: 'D8',
    DepartmentName: '华东销售中心',
    Birthday: '1990-01-01',
    Proofs: [card],
    Annts: [],
    defaultCertificate: card,
  }
})

const broken = [
  { Id: 1, Text: '舱位等级超标：只可预订经济舱' },
  { Id: 2, Text: '未提前3天预订' },
] as BreachPolicyItem[]

/** A booking as the fares leave it, of a flight that the backend really sells. */
function bookingOf(kind: Kind, flight: FoundFlight): Booking {
  const { selectedCabin } = flight
  // The first two of the staff travel, whatever the kind. The breaches and the reissue fee are
  // laid over the cabin for all kinds too; only toChange and BookingYcabin depend on the kind
  // here. Total is filled from the TotalPrice of the ticket pricing, since the two shapes name it
  // differently.
  const store = new Booking({
    sequence: 1,
    param: conditions(kind),
    employee: staff.slice(0, 2).map((person) => ({ ...person, Name: person.PersonName, TicketNr: '781-2345678901' })),
    toChange: kind === 'change',
    selectedFlights: [
      {
        ...flight,
        selectedCabin: { ...selectedCabin, BookingYcabin: kind === 'private', BreachPolicy: broken, ReissueFee: 120 },
        Pricings: selectedCabin.TicketPricings.map((pricing) => ({
          ...pricing,
          Total: pricing.TotalPrice,
          VendorTotalAmount: 0,
          Price: 0,
        })),
      },
    ],
  })
  // One list of options serves both the travel reasons and the policy reasons, with a short and a
  // long text to show in each.
  const reasons = reasonOptions([
    { ID: 1, ReasonContent: '客户拜访' },
    { ID: 2, ReasonContent: '参加行业协会组织的年度技术交流会议' },
  ])
  // A private trip gets no staff to choose from, though the two travellers set above remain in the
  // store.
  store.change({
    employeeList: kind === 'private' ? [] : staff,
    travelReasonList: reasons,
    policyReasonList: reasons,
    serviceFeeConfig: [],
    booking: {
      ContactPerson: '陈思远',
      ContactMobile: '13800000001',
      ContactEmail: 'chensiyuan@example.com',
      Remark: '',
    },
  })
  return store
}

const FilledIn = observer(({ store }: { store: Booking }) => {
  // Built once by the initializer and kept across both steps, because the Form that BookInfo
  // receives must be the one validateFields is called on. BookInfo itself is keyed by step, so it
  // is mounted anew at each switch.
  const [form] = useState(() => new Form())
  // The toolbar moves to 'confirm' only if validateFields succeeds; otherwise && stops and the
  // step stays 'fill'. The segmented control sets the step directly.
  const [step, setStep] = useState<'fill' | 'confirm'>('fill')
  const isEditing = step === 'fill'
  return (
    <>
      <Segmented
        options={[
          { label: '填写', value: 'fill' },
          { label: '确认', value: 'confirm' },
        ]}
        value={step}
        onChange={setStep}
      />
      <BookInfo key={step} store={store} form={form} isEditing={isEditing} />
      <AgreementItem checked={store.agreement} customerRules={customerRules} onChange={store.setAgreement} />
      <BookToolbar
        store={store}
        title={store.props.toChange ? '改签费用' : undefined}
        isEditing={isEditing}
        showZero
        onSubmit={() => form.validateFields() && setStep('confirm')}
      />
    </>
  )
})

/**
 * Declared below FilledIn, which is fine because the constant is read during render, after the
 * whole module has been evaluated.
 */
const customerRules = [
  {
    ProductCategoryID: ProductCategory.DomesticFlight,
    Title: '东航旅客须知',
    Content: '<p>请在起飞前<b>45分钟</b>办理值机，详见<a href="https://example.com">官网</a>。</p>',
  },
]

export default function FlightBooking() {
  const [kind, setKind] = useState<Kind>('domestic')
  const [store, setStore] = useState<Booking>()
  useEffect(() => {
    // Takes the old booking off the page at once, so the new kind is never shown with the store of
    // the previous one.
    setStore(undefined)
    const { ticketType, arrivals } = conditions(kind)
    // A ticketType of 0 searches with 'B', any other with 'A': 'abroad' gives 'A' and PAR, the
    // remaining kinds 'B' and BJS.
    void foundFlights('SHA', arrivals[0]?.cityCode ?? '', day, ticketType === 0 ? 'B' : 'A').then(async ([flight]) => {
      if (!flight) return
      const booking = bookingOf(kind, flight)
      const reply = await CertificateInfo.getList({ ProductCategoryID: categoryOf(ticketType) })
      // A failed reply only leaves the proof types unset by this step; the booking is still
      // completed and shown.
      if (reply.ok) booking.change({ proofTypes: reply.value.ProofTypes ?? [] })
      await booking.loadInsurance()
      // Last on purpose: the page sees the store only after the certificate types and the
      // insurance have been dealt with.
      setStore(booking)
    })
  }, [kind])
  return (
    <Sample name="BookInfo, BookToolbar and AgreementItem, as the booking page puts them together" bare>
      <Cards>
        <Segmented options={kinds.map((value) => ({ label: value, value }))} value={kind} onChange={setKind} />
        {store ? <FilledIn key={kind} store={store} /> : <p>先在手机上登录</p>}
      </Cards>
    </Sample>
  )
}
