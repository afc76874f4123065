/*
 * Draws the top of the hotel page and opens the gallery, the facilities page or the map from it.
 * It starts from the row handed over by the hotel list and changes to the detail record when the
 * store has it; as an observer it then redraws by itself. The gallery and the facilities page
 * receive the store's own Asked object, so they can be opened while the record is still loading.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { FactLine } from '~/components/hotels/FactLine'
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Rating } from '~/components/hotels/Rating'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { formatTime } from '~/services/core/values/dates'
import { distanceText, hotelStarData, listedStarText, serviceCodes, servicesAmong } from '~/services/hotels/hotelFacts'
import { hotelLogo } from '~/services/hotels/hotelPictures'
import { pointOf } from '~/services/places/GeoPoint'
import type { Detail } from './Detail'
import styles from './HotelHead.module.css'

/**
 * The import runs through a function, so the code of these popups is not loaded together with the
 * page head.
 */
const Facilities = lazyPopup('酒店设施', () => import('./Facilities'))
const Gallery = lazyPopup('全部图片', () => import('./Gallery'))
/**
 * HotelMap is a named export, so it is wrapped into an object with a default, the shape the other
 * dynamic imports give.
 */
const HotelMap = lazySheet(async () => ({ default: (await import('~/components/hotels/HotelMap')).HotelMap }))

/** Picture, name and place of the hotel. What its card in the list has told stands there before its own record comes. */
export const HotelHead = observer(({ store }: { store: Detail }) => {
  // One value for all three popups, so no two of them can be open at once.
  const [popup, setPopup] = useState<'gallery' | 'facilities' | 'map'>()
  // Kept here and not in Facilities, which is unmounted on closing and would start at the first
  // tab each time.
  const [tab, setTab] = useState(0)
  const dismiss = () => setPopup(undefined)
  const { rowData } = store.hotel
  const detail = store.detail.value
  // The record replaces the row as a whole; fields are not merged. A field the record lacks is not
  // filled from the row unless the drawing does so itself, as it does for the address.
  const hotel = detail ?? rowData
  const logo = hotelLogo(rowData.LogoImage)
  // Without a logo the count is 0 even if there are picture files, in step with the button below,
  // which is disabled then. A record still to come, or one without files, gives 0 too.
  const pictures = (logo && detail?.ImageFiles?.length) || 0
  // Both sources end as a list of service codes. Once the record is there it alone counts: if it
  // names no services the list is empty, and the row's codes are not used again.
  const codes = detail
    ? (detail.Services ?? []).map(({ ServiceItemID }) => ServiceItemID)
    : (rowData.ServiceContent?.split(',') ?? [])
  const opened = formatTime(detail?.OpenDate, 'YYYY年开业')
  // Each pair is a label and the codes that stand for it. The wifi codes serve twice, with a long
  // label in the line of facts and a short one among the tags.
  const described = servicesAmong(codes, [
    ['公共区域WIFI', serviceCodes.wifi],
    ['免费停车场', ['197']],
  ])
  const facilities = servicesAmong(codes, [
    ['wifi', serviceCodes.wifi],
    ['停车场', serviceCodes.parking],
    ['游泳池', serviceCodes.pool],
  ])
  // A missing Star is turned into NaN because Number(null) would be 0 and look up the entry for 0;
  // NaN finds none, and no tag is drawn. Rating and distance are read from the row even after the
  // record has come. The map button needs a point from pointOf, so a hotel without one offers no
  // map.
  return (
    <>
      <button
        type="button"
        className={styles.picture}
        aria-label={`酒店图片 ${pictures || ''}`}
        disabled={!logo}
        onClick={() => setPopup('gallery')}
      >
        <HotelPicture src={logo} />
        {pictures > 0 && (
          <span className={styles.count}>
            <Iconfont icon="album" /> {pictures}
          </span>
        )}
      </button>
      <Card className={styles.card}>
        <h2 className={styles.name}>
          {hotel.HotelName}
          <span className={styles.grades}>
            {[hotelStarData[Number(hotel.Star ?? Number.NaN)], listedStarText(hotel.ListedStar)].map(
              (text) => text && <Tag key={text}>{text}</Tag>,
            )}
          </span>
        </h2>
        <div className={styles.line}>
          <FactLine facts={[opened, ...described]} />
          <Button kind="link" onClick={() => setPopup('facilities')}>
            设施/详情
            <Iconfont icon="arrow-right" />
          </Button>
        </div>
        <div className={styles.marks}>
          <Rating hotel={rowData} />
          {facilities.map((text) => (
            <Tag key={text}>{text}</Tag>
          ))}
        </div>
        <div className={`${styles.line} ${styles.place}`}>
          <p>
            {detail?.Address ?? rowData.CAddress}
            <small>{distanceText(rowData)}</small>
          </p>
          {pointOf(hotel) && (
            <Button kind="link" onClick={() => setPopup('map')}>
              <Iconfont icon="address" />
              查看地图
              <Iconfont icon="arrow-right" />
            </Button>
          )}
        </div>
      </Card>
      {popup === 'gallery' && <Gallery detail={store.detail} onBack={dismiss} />}
      {popup === 'facilities' && (
        <Facilities detail={store.detail} logo={logo} onBack={dismiss} tab={tab} onTabClick={setTab} />
      )}
      {popup === 'map' && <HotelMap info={hotel} onClose={dismiss} />}
    </>
  )
})
