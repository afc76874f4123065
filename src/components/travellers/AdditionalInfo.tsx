/*
 * Lists a traveller's extras and seats in titled groups, each line with its route and price.
 * Services are grouped by their `Remark`, seats follow in a group of their own, and groups without
 * lines are left out.
 */
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { amountText } from '~/services/core/values/money'
import styles from './AdditionalInfo.module.css'
import type { ExtrasFlight, TravellerExtras } from './extras'

interface AdditionalInfoProps {
  /** The booked flights. Extras name a leg by its place among all legs of these. */
  flightList: readonly Pick<ExtrasFlight, 'Segment'>[]
  serviceItem: Pick<TravellerExtras, 'ServiceList' | 'Seats'>
}

/** The extras and seats that a traveller has chosen beside the ticket. */
export function AdditionalInfo({ flightList, serviceItem: { ServiceList, Seats } }: AdditionalInfoProps) {
  // `FlightIndex` counts through all flights: with two legs in the first and one in the second,
  // index 2 is the second flight's leg. An index beyond the end leaves the city names blank.
  const legs = flightList.flatMap(({ Segment }) => Segment.ClassAvail.map(({ Flight }) => Flight))
  // A `Set` keeps the order of first appearance, so remarks A, B, A give group A with two lines,
  // then B.
  const titles = [...new Set(ServiceList.map(({ Remark }) => Remark))]
  const groups = [
    ...titles.map((title) => ({ title, lines: ServiceList.filter(({ Remark }) => Remark === title) })),
    { title: '选座服务', lines: Seats },
  ]
  return groups
    .filter(({ lines }) => lines.length > 0)
    .map(({ title, lines }) => (
      <section key={title} className={styles.group}>
        <h3 className={styles.title}>{title}</h3>
        {lines.map((line, index) => (
          <p key={index} className={styles.line}>
            <span>
              {legs[line.FlightIndex]?.DepartureInfo.cityNameCn} <Iconfont icon="route-arrow-fee" />{' '}
              {legs[line.FlightIndex]?.ArrivalInfo.cityNameCn}
            </span>
            {'SeatKey' in line && <span>已选：{line.Remark}</span>}
            <span className={styles.amount}>¥{amountText(line.Amount)}</span>
          </p>
        ))}
      </section>
    ))
}
