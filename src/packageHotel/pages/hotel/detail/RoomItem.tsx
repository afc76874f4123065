/*
 * Draws one room type as a card that unfolds into the rates at which it can be booked. The head
 * describes the group's representative rate, and each line below describes a rate of its own,
 * using the same small helpers for beds, breakfast and policy breaches. Which parts are open is
 * local state of the card or the line. Booking is not decided here: a tap hands the whole rate to
 * onBook, and the owner does the rest.
 */
import { useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { CancelRule } from '~/components/hotels/CancelRule'
import { FactLine } from '~/components/hotels/FactLine'
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Button } from '~/components/kit/buttons/Button'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { previewImage } from '~/components/kit/pictures/previewImage'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { Opener } from '~/components/kit/popups/Opener'
import type { RoomRate } from '~/services/hotels/handOffs'
import { getImageURL } from '~/services/hotels/hotelPictures'
import { cancelText, nightLines, violationText } from '~/services/hotels/rateTexts'
import styles from './RoomItem.module.css'
import type { RoomGroup } from './rooms'

/**
 * Loaded through a dynamic import, since the description of a room is needed only after a tap on
 * its name.
 */
const RoomSheet = lazySheet(() => import('./RoomSheet'))

type Book = (rate: RoomRate) => void

/**
 * Only the first bed counts. The || lets an empty Desc fall back to Name, which ?? would not do.
 * Either entry may be undefined, so the result belongs in a FactLine and not in a plain join.
 */
const bedFacts = ({ BedList, ExtendedProps }: RoomRate) => [
  BedList?.[0]?.Desc || BedList?.[0]?.Name,
  ExtendedProps?.Activity,
]

/**
 * Without a breakfast record nothing is said, as that is not the same as "不含早". With the flag set,
 * a number of 2 gives "2份早餐", and a number that is 0 or missing gives just "含早".
 */
const breakfastText = ({ BreakFast }: RoomRate) =>
  BreakFast && (BreakFast.BreakFast ? (BreakFast.BreakFastNum ? `${BreakFast.BreakFastNum}份早餐` : '含早') : '不含早')

/**
 * Draws nothing for a rate within the policy, so callers need not test it first. The same text
 * stands in the short line and in the popup, where there is room to read it in full.
 */
const Breach = ({ rate }: { rate: RoomRate }) =>
  rate.IsPolicyViolated && (
    <DescribePopup
      title="违反政策说明"
      className={styles.breach}
      content={violationText(rate)}
      renderContent={
        <>
          <Iconfont icon="caution" />
          <b>超标</b>
          <span>{violationText(rate)}</span>
        </>
      }
    />
  )

/**
 * One bookable rate. The button stays usable for a rate that breaks the policy or has no rooms
 * left, because those cases are answered when the booking is tried.
 */
function RateLine({ rate, onBook }: { rate: RoomRate; onBook: Book }) {
  const [visible, setVisible] = useState(false)
  // An unknown number of rooms becomes infinity, which is never 4 or less, so no warning appears.
  // A known 3 shows "仅剩3间", and 0 is shown as well.
  const left = rate.AvailableCount ?? Number.POSITIVE_INFINITY
  // BookToolbar gets a plain object in place of a store, with the total and the nightly lines as
  // ready values. Its toolbar is rendered as null because the price and the button already stand
  // in this line. It is mounted only while open, so nightLines runs just for the rate being looked
  // at.
  return (
    <li className={styles.rate}>
      {rate.IsProtocol && (
        <Tag tone="blue" className={styles.agreement}>
          <b>协议酒店</b>
          {rate.BreakFast?.BreakFast && '免费早餐'}
        </Tag>
      )}
      <div className={styles.terms}>
        <FactLine className={styles.bed} facts={bedFacts(rate)} />
        <FactLine facts={[breakfastText(rate), cancelText(rate) && <CancelRule rate={rate} />]} />
      </div>
      <div className={styles.price}>
        <Price value={rate.AveragePrice} />
        <span>
          每晚均价{' '}
          <Opener className={styles.link} onOpen={() => setVisible(true)}>
            明细
          </Opener>
        </span>
      </div>
      <Button kind="row" className={styles.book} onClick={() => onBook(rate)}>
        预订
      </Button>
      <Breach rate={rate} />
      {left <= 4 && <span className={styles.left}>仅剩{left}间</span>}
      {visible && (
        <BookToolbar
          visible
          store={{ getTotalPrice: rate.TotalAmount, getDetailData: nightLines(rate) }}
          renderToolbar={() => null}
          onClose={() => setVisible(false)}
        />
      )}
    </li>
  )
}

/** A room with its lowest price; a tap unfolds the ways to book it. */
export function RoomItem({ group, onBook }: { group: RoomGroup; onBook: Book }) {
  // Each card folds by itself; opening one leaves the others as they are.
  const [isUnfolded, setUnfolded] = useState(false)
  const [isDescribed, setDescribed] = useState(false)
  // This rate speaks for the group in the head: name, beds, breakfast and breach come from it,
  // while the price and the agreement mark are read from the group.
  const { room } = group
  const { RoomName, RoomInfo } = room
  // RoomInfo may be missing. Then there are no pictures, the picture button is disabled, and the
  // name is plain text because there is nothing to describe.
  const pictures = RoomInfo?.RoomImage ?? []
  // The breach is shown in the head only while the card is folded; unfolded, each rate carries its
  // own. RateCode is the key of the lines, so it has to be unique within a group, or React could
  // mix up which line has its price details open. The sheet tests RoomInfo again besides
  // isDescribed, since its room must have a value.
  return (
    <section className={styles.card} aria-label={RoomName}>
      <div className={styles.head}>
        <button
          type="button"
          className={styles.picture}
          aria-label={`${RoomName}的图片 ${pictures.length || ''}`}
          disabled={pictures.length === 0}
          onClick={() => previewImage({ urls: pictures.map((address) => getImageURL(address)) })}
        >
          <HotelPicture src={pictures[0] && getImageURL(pictures[0], { width: 200, height: 200 })} />
          {pictures.length > 0 && <span>{pictures.length}</span>}
        </button>
        <div className={styles.about}>
          <div className={styles.title}>
            <h3>
              {RoomInfo ? (
                <button type="button" onClick={() => setDescribed(true)}>
                  {RoomName} <Iconfont icon="info" color="var(--blue)" />
                </button>
              ) : (
                RoomName
              )}
            </h3>
            <button
              type="button"
              className={styles.fold}
              aria-expanded={isUnfolded}
              onClick={() => setUnfolded(!isUnfolded)}
            >
              <Price value={group.AveragePrice} unit="起" />
              <Iconfont icon={isUnfolded ? 'arrow-up' : 'arrow-down'} size={14} />
            </button>
          </div>
          <FactLine facts={[...bedFacts(room), RoomInfo?.Window]} />
          <div className={styles.last}>
            <span>{breakfastText(room)}</span>
            {group.IsProtocol && (
              <Tag tone="blue">
                <Iconfont icon="building" />
                &nbsp;协议价
              </Tag>
            )}
          </div>
          {!isUnfolded && <Breach rate={room} />}
        </div>
      </div>
      {isUnfolded && (
        <ul>
          {group.RoomList.map((rate) => (
            <RateLine key={rate.RateCode} rate={rate} onBook={onBook} />
          ))}
        </ul>
      )}
      {isDescribed && RoomInfo && (
        <RoomSheet
          title={RoomName}
          room={RoomInfo}
          facilities={room.FacilityList}
          onClose={() => setDescribed(false)}
        />
      )}
    </section>
  )
}
