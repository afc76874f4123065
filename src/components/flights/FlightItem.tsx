/*
 * Draws one flight with its times, its cost and a line of facts, either as plain content or as one
 * large button. The content is built once and then wrapped, so both forms look alike inside. A
 * missing flight type is treated here as domestic.
 */
import { classes } from '~/components/kit/classes'
import { Price } from '~/components/kit/display/Price'
import { amountText } from '~/services/core/values/money'
import type { FlightSelection } from '~/services/flights/flightSelection'
import styles from './FlightItem.module.css'
import { FlightLine } from './FlightLine'
import { type FlightType, FlightVoyage } from './FlightVoyage'

interface FlightItemProps {
  data: FlightSelection
  flightType?: FlightType
  /** Abroad: the price has the taxes in it. */
  includingTax?: boolean
  /** Abroad: when tickets are changed, the price says nothing yet. */
  hidePrice?: boolean
  /** Called by a tap; makes the whole flight a button. */
  onItemClick?: (flight: FlightSelection) => void
  /**
   * Lands on the outermost element, be it the button or the plain box.
   */
  className?: string
}

/**
 * Abroad, a Price of 3000 with Tax 800 and TotalPrice 3800 reads 3800 alone when taxes are
 * included, otherwise 3000 with the 800 below it. At home includingTax has no effect: the price
 * stands without tax, and the tax is written beneath.
 */
const Cost = ({ data, flightType, includingTax }: FlightItemProps) =>
  flightType === 'intl' ? (
    <div className={styles.cost}>
      <Price value={includingTax ? data.TotalPrice : data.Price} />
      {!includingTax && <span>税费¥{amountText(data.Tax)}</span>}
    </div>
  ) : (
    <div className={styles.cost}>
      <Price value={data.Price} unit="起" />
      <span>机建+燃油费¥{amountText(data.Tax)}</span>
    </div>
  )

/** A flight of a list with what it costs. */
export function FlightItem(props: FlightItemProps) {
  // The props are also kept whole, because the cost takes the same ones.
  const { data, flightType, hidePrice, onItemClick, className } = props
  const { Equipment, EquipmentInfo, TotalFlightTime } = data
  // Only the first character of the label is kept, so "中型" becomes "(中)"; with no label or an
  // empty one nothing is added.
  const size = EquipmentInfo?.label ? `(${EquipmentInfo.label[0]})` : ''
  // Hiding the price also drops the agency code and gives the voyage the wide style.
  const content = (
    <>
      <div className={styles.main}>
        <FlightVoyage data={data} flightType={flightType} className={hidePrice ? styles.wide : styles.voyage} />
        {!hidePrice && <Cost {...props} />}
      </div>
      <div className={styles.foot}>
        <FlightLine data={data} facts={[`机型${Equipment ?? ''}${size}`, TotalFlightTime]} />
        {flightType === 'intl' && !hidePrice && <span className={styles.agency}>{data.AgencyCode}</span>}
      </div>
    </>
  )
  // Without a handler there is nothing to tap, so no button is offered to keyboards and screen
  // readers.
  if (!onItemClick) return <div className={classes(styles.item, className)}>{content}</div>
  return (
    <button type="button" className={classes(styles.item, styles.button, className)} onClick={() => onItemClick(data)}>
      {content}
    </button>
  )
}
