/*
 * Draws flights for the after-sales popups: a line for a single flight, and a popup in which rows
 * of flights are ticked. The popup keeps no choice of its own: a tap goes out through `onTap`, and
 * the owner hands in the new `marked`. It is generic in `Row`, so a row can be one flight, as in
 * `RebookSteps`, or a list of flights, as in `ReservedOrder`; `legsOf` turns either into lines to
 * draw.
 */
import { Route } from '~/components/afterSales/AmountRows'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Tag } from '~/components/kit/display/Tag'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { TicketedFlight } from '~/services/afterSales/order/flightView'
import { namesOf } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { formatTime } from '~/services/core/values/dates'
import styles from './Rebook.module.css'

/** A flight with what it is called in its ticket. */
export type LabelledLeg = TicketedFlight & { label: string }

/** One flight of an order. Where its change was turned down it is the old flight, which stays. */
export function LegLine({ leg }: { leg: LabelledLeg }) {
  const isOld = leg.CustomerDocStatusID === OrderStatus.ApprovalRefused
  // Falls back with `||`, so an empty text gives way just as undefined does. With 上海 as current
  // and 北京 as old city, a refused change reads 北京 and any other reads 上海; where the preferred one
  // is empty, the other fills in.
  const either = (current: string, old: string | undefined) => (isOld ? old || current : current || old)
  return (
    <div className={styles.leg}>
      <Tag>
        {leg.label}
        {leg.SegmentNrDisplayName}
      </Tag>
      <strong>
        <Route
          from={either(leg.DepartureCityName, leg.OldDepartureCityName)}
          to={either(leg.ArrivalCityName, leg.OldArrivalCityName)}
        />
      </strong>
      <time className={styles.caption}>
        {formatTime(either(leg.TakeOffDate, leg.OldTakeOffDate), 'YYYY.MM.DD HH:mm')}
      </time>
    </div>
  )
}

interface LegSheetProps<Row> {
  title: string
  rows: readonly Row[]
  /**
   * Looked up with `includes`, so these have to be the very objects in `rows`; an equal copy would
   * show as unticked.
   */
  marked: readonly Row[]
  /**
   * May give an empty list: the line of names below the flights then has nobody to name.
   */
  legsOf: (row: Row) => readonly LabelledLeg[]
  nextText?: string
  onTap: (row: Row) => void
  onNext: () => void
  onClose: () => void
}

/** Which flights a request is about. */
export const LegSheet = <Row,>({
  title,
  rows,
  marked,
  legsOf,
  nextText = '下一步',
  onTap,
  onNext,
  onClose,
}: LegSheetProps<Row>) => (
  <FloatLayout
    defaultPopup
    title={title}
    onClose={onClose}
    renderFooter={<Toolbar buttonList={[{ text: nextText, primary: true, onClick: onNext }]} />}
  >
    {rows.map((row, place) => (
      <CheckItem key={place} transparent position="right" checked={marked.includes(row)} onChange={() => onTap(row)}>
        {legsOf(row).map((leg) => (
          <LegLine key={leg.SegmentNr} leg={leg} />
        ))}
        <p className={styles.caption}>{namesOf(legsOf(row)[0]?.Passenger ?? [])}</p>
      </CheckItem>
    ))}
  </FloatLayout>
)
