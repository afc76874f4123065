/*
 * Shows one journey as a card whose layout depends on its product category. `JourneyCard` picks
 * the layout from the `cards` table, and `hasCard` asks the same table, so a list can tell
 * beforehand what will stay blank. The layouts share `Frame` for the title and the tap that opens
 * the order, and most end with `Foot` for names and facts. Missing data turns into dashes or is
 * left out, as the detail lists of a journey may be empty.
 */
import { memo, type ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { JourneyEnds } from '~/components/kit/display/JourneyEnds'
import { JourneyTransfer } from '~/components/kit/display/JourneyTransfer'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { CategoryMark } from '~/components/orders/CategoryMark'
import { navigateTo } from '~/platform/navigation'
import { getCabinClassName } from '~/services/codes/cabins'
import { ProductCategory } from '~/services/codes/productCategory'
import { orderPage } from '~/services/core/navigation/orderPage'
import { daysBetween, formatTime, monthAndDay, plusDays, timeOfDay } from '~/services/core/values/dates'
import { joined } from '~/services/core/values/wording'
import type { CustomerTrain } from '~/services/methods/journeys'
import {
  dayOffsets,
  firstSeatOf,
  flightNumber,
  type Journey,
  rideEnds,
  seatsOf,
  ticketNumbers,
} from '~/services/orders/journeys'
import styles from './JourneyCard.module.css'

/**
 * Each layout takes these same props, even if it ignores some; that is what lets one table hold
 * them all.
 */
export interface JourneyCardProps {
  journey: Journey
  /** The card stands among the journeys of a whole department, and says less about seats and meals. */
  ofCompany?: boolean
  /** The line between two stations, where it leads to the train's stops. */
  renderStops?: (leg: CustomerTrain) => ReactNode
}

const MISSING = '----'
/**
 * `counted(2, '晚')` gives '2晚', while 0 and undefined give an empty text, which `Foot` then shows
 * as dashes.
 */
const counted = (count: number | undefined, unit: string) => (count ? `${count}${unit}` : '')

/** Texts on one line, which breaks only between them. */
const Words = ({ words }: { words: string[] }) => (
  <span className={styles.words}>
    {words.map((word, index) => (
      <span key={index}>{word}</span>
    ))}
  </span>
)

interface FrameProps {
  journey: Journey
  /**
   * An empty title is replaced by dashes, just like a missing one.
   */
  title?: string
  aside?: ReactNode
  children: ReactNode
}

/**
 * The whole card reacts to a tap, so whatever is placed inside it lies within that area too.
 */
const Frame = ({ journey, title, aside, children }: FrameProps) => (
  <Card
    whole
    showLine={false}
    showBorder={false}
    className={styles.card}
    title={
      <span className={styles.title}>
        <CategoryMark category={journey.ProductCategoryID} />
        {title || MISSING}
      </span>
    }
    rightContent={aside}
    onClick={() => navigateTo({ url: orderPage(journey) })}
  >
    <div className={styles.body}>{children}</div>
  </Card>
)

const Tickets = ({ journey }: { journey: Journey }) => (
  <span className={styles.tickets}>
    <span>取票号：</span>
    <Words words={ticketNumbers(journey)} />
  </span>
)

interface FootProps {
  journey: Journey
  /** The label before the travellers' names. */
  who: string
  /**
   * The keys are the labels on the screen, shown in the order in which they are written. Empty
   * values become dashes.
   */
  facts: Record<string, ReactNode>
}

function Foot({ journey, who, facts }: FootProps) {
  const names = journey.CustomerTickets.map(({ PassengerName }) => PassengerName)
  // Three names, or a single one of six characters, are too much for a column beside the facts and
  // go on a line above them. Two names of up to five characters stay beside. A missing name does
  // not count as long.
  const needsLine = names.length > 2 || names.some((name) => name?.length > 5)
  // The names come first because their entry is spread first. A fact with the same label as `who`
  // would overwrite them, and as labels also serve as keys, they must differ. Without tickets the
  // value is false and shows as dashes.
  return (
    <dl className={classes(styles.foot, needsLine && styles.namesAbove)}>
      {Object.entries({ [who]: names.length > 0 && <Words words={names} />, ...facts }).map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value || MISSING}</dd>
        </div>
      ))}
    </dl>
  )
}

/**
 * Title, aircraft and cabin are those of the first flight, also for a connection. The places run
 * from the first departure to the last arrival.
 */
function Flight({ journey, ofCompany }: JourneyCardProps) {
  const { DepartureDate, ArrivalDate, CustomerFlights } = journey
  // The times are those of the whole journey, so a connection ends where its last flight lands.
  const [first, last] = [CustomerFlights[0], CustomerFlights.at(-1)]
  // Leaving on 1 June at 23:10 and landing on 2 June at 01:20 makes one day between the dates,
  // which `plusDays` turns into the offset beside the arrival. Joining the airport with its
  // terminal drops whichever is missing, and without flights the place is empty. A missing
  // distance reads '----km'.
  return (
    <Frame journey={journey} title={first && flightNumber(first)}>
      <p className={styles.line}>
        <Tickets journey={journey} />
        {first && (
          <span>
            机型{first.AirEquipmentType} | {getCabinClassName(first.CabinClass)}
            {first.CabinCode}
          </span>
        )}
      </p>
      <JourneyEnds
        className={styles.ends}
        ends={[
          { time: timeOfDay(DepartureDate), place: [first?.DepartureAirportName, first?.DepartureTerminal].join('') },
          {
            time: timeOfDay(ArrivalDate),
            offset: plusDays(daysBetween(DepartureDate, ArrivalDate)),
            place: [last?.ArrivalAirportName, last?.ArrivalTerminal].join(''),
          },
        ]}
      >
        <JourneyTransfer icon="plane" lower={ofCompany ? '到达' : '计划'} />
      </JourneyEnds>
      <Foot
        journey={journey}
        who="乘客"
        facts={{
          日期: formatTime(DepartureDate, 'MM-DD'),
          总里程: `${first?.Distance || MISSING}km`,
          历时: journey.ElapsedTime,
        }}
      />
    </Frame>
  )
}

/**
 * The middle part needs a stay and is left out without one; title and foot still appear, with
 * dashes where the stay would have filled them.
 */
function Hotel({ journey, ofCompany }: JourneyCardProps) {
  const { DepartureDate, ArrivalDate, CustomerHotels, CustomerTickets } = journey
  const [stay] = CustomerHotels
  // A department's list uses the dates of the journey. Otherwise the days run from the check-in of
  // the first stay to the check-out of the last, so two stays in a row read as one period.
  const [from, until] = ofCompany
    ? [DepartureDate, ArrivalDate]
    : [stay?.CheckInDate, CustomerHotels.at(-1)?.CheckOutDate]
  // Two breakfasts read '含2份早餐', or '含早餐' for a department; none, or an unknown number, reads
  // '不含早餐'. Rooms and nights are glued together, so 1 and 2 give '1间2晚', and dashes appear when
  // both are missing. These numbers are taken from the first stay.
  return (
    <Frame journey={journey} title={stay?.HotelCName}>
      {stay && (
        <>
          <p className={styles.line}>
            <span>{stay.RoomTypeName}</span>
            <span>{stay.BreakfastQty >= 1 ? `含${ofCompany ? '' : `${stay.BreakfastQty}份`}早餐` : '不含早餐'}</span>
          </p>
          <JourneyEnds
            className={styles.ends}
            areDays
            ends={[
              { time: monthAndDay(from), place: '入住' },
              { time: monthAndDay(until), place: '离店' },
            ]}
          >
            <JourneyTransfer type="Hotel" text={counted(stay.DayQty, '晚')} />
          </JourneyEnds>
          <p className={styles.line}>
            {stay.HotelStreet && (
              <span>
                <Iconfont icon="address" /> {stay.HotelStreet}
              </span>
            )}
            {stay.HotelReceptionTel && (
              <span>
                <Iconfont icon="phone" /> {stay.HotelReceptionTel}
              </span>
            )}
          </p>
        </>
      )}
      <Foot
        journey={journey}
        who={ofCompany ? '旅客' : '住客'}
        facts={{
          日期: monthAndDay(DepartureDate),
          人数: counted(CustomerTickets.length, '人'),
          房间: counted(stay?.RoomQty, '间') + counted(stay?.DayQty, '晚'),
        }}
      />
    </Frame>
  )
}

/**
 * Each leg gets its own line of stations and its own foot, so the travellers are repeated under
 * each train. The title names just the first train.
 */
function Train({ journey, ofCompany, renderStops }: JourneyCardProps) {
  const legs = journey.CustomerTrains
  return (
    <Frame journey={journey} title={legs[0]?.TrainNr}>
      <p className={styles.line}>
        <Tickets journey={journey} />
      </p>
      {legs.map((leg, index) => {
        // The leg before is passed along so that the offsets can take it into account; the first
        // leg has none, and `legs[-1]` is simply undefined.
        const [departure, arrival] = dayOffsets(leg, legs[index - 1])
        // `renderStops` may return null or undefined for a leg, and the plain line with the train
        // number is drawn instead.
        return (
          <div key={index} className={styles.leg}>
            <JourneyEnds
              className={styles.ends}
              ends={[
                {
                  time: timeOfDay(leg.DepartureDate),
                  offset: plusDays(departure),
                  place: leg.DepartureTrainStationName,
                },
                { time: timeOfDay(leg.ArrivalDate), offset: plusDays(arrival), place: leg.ArrivalTrainStationName },
              ]}
            >
              {renderStops?.(leg) ?? <JourneyTransfer type="Train" upper={leg.TrainNr} text="经停信息" />}
            </JourneyEnds>
            <Foot
              journey={journey}
              who="旅客"
              facts={{
                日期: formatTime(leg.DepartureDate, 'MM-DD'),
                座位: ofCompany ? firstSeatOf(leg) : <Words words={seatsOf(leg)} />,
                历时: leg.ElapsedTime,
              }}
            />
          </div>
        )
      })}
    </Frame>
  )
}

/**
 * Reads the first car for the title and the model, while both ends come from `rideEnds`. An end
 * that is unknown keeps its line, filled with dashes, so the other is not taken for it.
 */
function Ride({ journey }: JourneyCardProps) {
  const [ride] = journey.CustomerCars
  const [from, to] = rideEnds(journey)
  return (
    <Frame
      journey={journey}
      title={joined('·', ride?.ProductCode, ride?.ProductName)}
      aside={ride?.ModelName || MISSING}
    >
      <p className={styles.line}>{formatTime(journey.DepartureDate, 'MM月DD日 HH:mm')}</p>
      <p className={styles.pickUp}>{from || MISSING}</p>
      <p className={styles.dropOff}>{to || MISSING}</p>
      <Foot
        journey={journey}
        who="乘客"
        facts={{
          日期: monthAndDay(journey.DepartureDate),
          人数: counted(journey.CustomerTickets.length, '人'),
        }}
      />
    </Frame>
  )
}

/**
 * Has no foot, so the insured are not named on the card. An unnamed product is titled '保险'. Unlike
 * the other cards, this one keeps a day count of 0, since `??` replaces just null and undefined.
 */
function Insurance({ journey }: JourneyCardProps) {
  const [cover] = journey.CustomerInsurances
  return (
    <Frame journey={journey} title={cover?.ProductName || '保险'}>
      <Facts
        facts={[
          ['生效日期：', cover?.EffectiveStart ?? MISSING],
          ['失效日期：', cover?.EffectiveEnd ?? MISSING],
          ['生效天数：', cover?.DayQty ?? MISSING],
        ]}
      />
    </Frame>
  )
}

/**
 * A new kind of journey needs an entry here and nothing more: `hasCard` and `JourneyCard` both
 * follow. European trains have no entry, so their journeys draw nothing.
 */
const cards: Record<number, typeof Flight> = {
  [ProductCategory.DomesticFlight]: Flight,
  [ProductCategory.InternationalFlight]: Flight,
  [ProductCategory.Hotel]: Hotel,
  [ProductCategory.Train]: Train,
  [ProductCategory.Ride]: Ride,
  [ProductCategory.Insurance]: Insurance,
}

/**
 * Lists use this to skip a journey together with its surroundings, such as a day's heading, which
 * `JourneyCard` returning null could not prevent.
 */
export const hasCard = ({ ProductCategoryID }: Journey): boolean => ProductCategoryID in cards

/** A flight, stay, train trip, ride or insurance; a tap opens its order. */
export const JourneyCard = memo((props: JourneyCardProps) => {
  // Can be undefined although the type of the table says otherwise, hence the check below. Because
  // of `memo`, an owner should pass the same `renderStops` function each time; a new one redraws
  // the card.
  const Kind = cards[props.journey.ProductCategoryID]
  return Kind ? <Kind {...props} /> : null
})
