/*
 * Draws the itinerary of a product from top to bottom: included items, preparations, an accordion
 * for each day, then extra journeys, services and gifts. `introsOf` reduces element lists to their
 * contents for the simple rows, while days go to `Line` and extra journeys to `ProductListLine`.
 * Optional sections look at their own list, so a sparse model gives a shorter page.
 */
import { Accordion } from '~/components/kit/display/Accordion'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { RuledTitle } from '~/components/tours/RuledTitle'
import type { Intro, ItineraryElement, ItineraryModel } from './itinerary'
import styles from './itinerary.module.css'
import { Line, ProductListLine } from './Line'

/**
 * An absent or null list becomes an empty array, so callers can map it and read its length without
 * a check.
 */
const introsOf = (elements: ItineraryElement[] | null | undefined) =>
  (elements ?? []).map(({ ElementContent }) => ElementContent.Intro)

/**
 * Icons by product code; a gift with another code or none falls back to a general icon where this
 * table is read.
 */
const guarantees: Record<string, IconSource> = {
  S000NP: '0xe966',
  S000NM: '0xe6d0',
  S000NN: '0xe6cf',
  S000NL: '0xe964',
}

function Service({ VisaInfo, TrainInfo, TravelProductInfo, InsuranceInfo }: Intro) {
  // An absent info leaves undefined, which `flatMap` drops. The four colors must differ: they
  // serve as React keys, and two of the parts share an icon.
  const parts = [
    VisaInfo && (['extra-visa', '#bad538', VisaInfo.DisplayName] as const),
    TrainInfo && (['extra-train', '#0785a9', TrainInfo.TrainTypeName] as const),
    TravelProductInfo && (['extra-service', '#9b6aea', TravelProductInfo.DisplayName] as const),
    InsuranceInfo && (['extra-service', '#ff9f0c', InsuranceInfo.DisplayName] as const),
  ].flatMap((part) => (part ? [part] : []))
  return (
    <p className={styles.entry}>
      {parts.map(([icon, color]) => (
        <Iconfont key={color} icon={icon} color={color} />
      ))}
      {parts.map(([, , text]) => text).join(' ')}
    </p>
  )
}

function Included({ HotelHtml, TravelHtml, TrafficHtml }: ItineraryModel) {
  // The counts are texts: "3" becomes "3个行程", while "0", an empty text or one that is no number
  // becomes empty, and the filter below drops the entry.
  const entries = [
    ['includes-hotel', '酒店', HotelHtml],
    ['includes-fun', '玩乐', Number(TravelHtml) ? `${TravelHtml}个行程` : ''],
    ['includes-transport', '交通', Number(TrafficHtml) ? `${TrafficHtml}次` : ''],
  ] as const
  // Filtered before drawing because the title depends on the result: with nothing included it goes
  // too.
  const included = entries.filter(([, , text]) => text)
  return (
    <>
      {included.length > 0 && <RuledTitle>包含项目</RuledTitle>}
      {included.map(([icon, title, text]) => (
        <p key={title} className={styles.entry}>
          <Iconfont icon={icon} />
          <b>{title}</b>
          {text}
        </p>
      ))}
    </>
  )
}

/** The whole itinerary of a product: what it includes, its days, and what comes with it. */
export function ProductLine({ model }: { model: ItineraryModel | null | undefined }) {
  // Must come before the destructuring, which would throw on null or undefined.
  if (!model) return null
  const { Prepareds, LineDate, CqTravels, FjTravels, Tl } = model
  const services = introsOf(FjTravels?.Journeys)
  // A day is drawn in full with `SumLine` above 0 or at least one hotel; otherwise its accordion
  // holds the text for free time. Its number is the position in `LineDate` plus one, not a date.
  return (
    <div className={styles.itinerary}>
      <Included {...model} />
      <RuledTitle>日程安排</RuledTitle>
      {Prepareds?.length ? <b>行前准备</b> : null}
      {introsOf(Prepareds).map(({ PreparedInfo }, place) => (
        <p key={place} className={styles.entry}>
          {PreparedInfo?.DisplayName}
        </p>
      ))}
      {LineDate?.map((day, place) => (
        <Accordion key={place} title={`Day ${place + 1}`}>
          {day.SumLine > 0 || day.Hotel?.length ? <Line line={day} /> : <p className={styles.entry}>自由安排行程</p>}
        </Accordion>
      ))}
      {CqTravels?.Journeys && (
        <Accordion title="超期行程">
          <ProductListLine journey={CqTravels.Journeys} />
        </Accordion>
      )}
      {services.length > 0 && (
        <Accordion title="附加服务">
          {services.map((intro, place) => (
            <Service key={place} {...intro} />
          ))}
        </Accordion>
      )}
      {Tl && <RuledTitle>A+保障赠送</RuledTitle>}
      {introsOf(Tl?.Journeys).map(({ TravelProductInfo: gift }, place) => (
        <p key={place} className={styles.entry}>
          <Iconfont icon={guarantees[gift?.ProductCode ?? ''] ?? '0xe965'} color="#ffa50b" />
          {gift?.DisplayName}
          <s>¥100</s>
        </p>
      ))}
    </div>
  )
}
