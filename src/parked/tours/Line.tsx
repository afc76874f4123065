/*
 * Draws one day of an itinerary, and a plain list of elements that also serves outside the days.
 * `Line` gives each half day to `halfDay`, which passes the elements on to `ProductListLine`;
 * there `blocksOf` turns an element into tuples of label, main text and further lines. An element
 * without blocks still gets its list item and icon.
 */
import type { ReactNode } from 'react'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { blocksOf, type ItineraryDay, type ItineraryElement } from './itinerary'
import styles from './itinerary.module.css'

/** Flights, rides, hotels and activities below one another. */
export const ProductListLine = ({ journey }: { journey: readonly ItineraryElement[] }) => (
  <ol>
    {journey.map((element, place) => (
      <li key={place} className={styles.element}>
        <Iconfont icon="0xe6aa" color="var(--coral)" />
        <div>
          {blocksOf(element).map(([label, main, ...lines], part) => (
            <div key={part} className={styles.block}>
              {label && <Tag>{label}</Tag>} {main}
              {lines.map((line) => (
                <small key={line}>{line}</small>
              ))}
            </div>
          ))}
        </div>
      </li>
    ))}
  </ol>
)

/**
 * Heading shared by the half days and the night; `end` takes a node, as one caller passes a count
 * and the other an icon with names.
 */
const head = (icon: IconSource, title: string, end: ReactNode) => (
  <p className={styles.head}>
    <b>
      <Iconfont icon={icon} /> {title}
    </b>
    <span>{end}</span>
  </p>
)

/**
 * An absent, null or empty half day draws nothing, so no heading stands above an empty list. Three
 * elements give "3行程" in the heading.
 */
const halfDay = (icon: IconSource, title: string, journey: ItineraryElement[] | null | undefined) =>
  journey?.length ? (
    <>
      {head(
        icon,
        title,
        <>
          <em>{journey.length}</em>行程
        </>,
      )}
      <ProductListLine journey={journey} />
    </>
  ) : null

/** One day of an itinerary: what it is about, morning and afternoon, and where the night is spent. */
export function Line({ line: { DailyRecommands, DisJourney, Hotel } }: { line: ItineraryDay }) {
  // An element without `HotelInfo` leaves undefined here: `join` writes it as an empty text, but
  // it still counts towards the length that decides whether the night is shown.
  const hotels = (Hotel ?? []).map(({ ElementContent }) => ElementContent.Intro.HotelInfo?.HotelCName)
  return (
    <>
      {DailyRecommands?.length ? (
        <div className={styles.overview}>
          <b>今日概览</b>
          {DailyRecommands.map(({ ElementContent }, place) => (
            <p key={place}>{ElementContent.Intro.DailyRecommand?.Content}</p>
          ))}
        </div>
      ) : null}
      {DisJourney?.map(({ morn, noon }, place) => (
        <div key={place}>
          {halfDay('morning', '上午', morn)}
          {halfDay('afternoon', '下午', noon)}
        </div>
      ))}
      {hotels.length > 0 &&
        head(
          'night',
          '夜宿',
          <>
            <Iconfont icon="night-hotel" /> {hotels.join(' ')}
          </>,
        )}
    </>
  )
}
