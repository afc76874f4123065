/*
 * Draws one hotel as a card for the list or for the map. The presence of openMap decides the
 * layout: without it, address and distance stand among the facts; with it, they move to a row
 * below that ends in the route button. The component keeps no state and passes the whole row back
 * through its callbacks, so the caller decides what opening means.
 */
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Rating } from '~/components/hotels/Rating'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { toFixed } from '~/services/core/values/money'
import { joined } from '~/services/core/values/wording'
import type { HotelListRow } from '~/services/hotels/handOffs'
import { distanceText, listedStarText, serviceCodes, servicesAmong } from '~/services/hotels/hotelFacts'
import { convertImgUri, onHotelHost } from '~/services/hotels/hotelPictures'
import styles from './HotelItem.module.css'

/**
 * What the caller supplies: the row with all the facts shown, and the handlers for its taps.
 */
interface HotelItemProps {
  rowData: HotelListRow
  /** The hotel whose label on the map is the red one. */
  isSelected?: boolean
  onOpen: (row: HotelListRow) => void
  /** Shows the way to the hotel. Given on the map, where the card ends with a button for it. */
  openMap?: (row: HotelListRow) => void
}

/** The card of one found hotel. */
export function HotelItem({ rowData, isSelected, onOpen, openMap }: HotelItemProps) {
  const { HotelName, LogoImage, StarDes, ListedStar, CAddress, ServiceContent, BrandName, MinPrice, IsProtocol } =
    rowData
  const distance = distanceText(rowData)
  // ServiceContent is a list of codes separated by commas, and a missing one counts as no
  // services. The pairs tie the label that is shown to the code that is looked for.
  const services = servicesAmong(ServiceContent?.split(',') ?? [], [
    ['无线网络', serviceCodes.wifi],
    ['游泳池', serviceCodes.pool],
    ['停车场', serviceCodes.parking],
  ])
  // The route button stands beside the large button and not in it, because HTML does not allow a
  // button within a button. Star texts that are empty give no tag. A missing MinPrice becomes NaN,
  // so it is not passed on as a price of 0, while a real 0 is kept. A hotel without LogoImage
  // skips the address conversion, and HotelPicture gets the empty value itself.
  return (
    <article className={classes(styles.card, isSelected && styles.selected)} aria-current={isSelected}>
      <button type="button" className={classes(styles.hotel, openMap && styles.low)} onClick={() => onOpen(rowData)}>
        <span className={styles.picture}>
          <HotelPicture src={LogoImage && convertImgUri(onHotelHost(LogoImage), { width: 260, height: 346 })} />
        </span>
        <span className={styles.facts}>
          <strong className={styles.name}>{HotelName}</strong>
          <span className={styles.tags}>
            {[StarDes, listedStarText(ListedStar)].map(
              (text) =>
                text && (
                  <Tag key={text} className={styles.grade}>
                    {text}
                  </Tag>
                ),
            )}
            <Rating hotel={rowData} />
          </span>
          {!openMap && (
            <span>
              <span className={styles.line}>{CAddress}</span>
              <span className={classes(styles.line, styles.distance)}>{distance}</span>
            </span>
          )}
          <span className={styles.tags}>
            {services.map((text) => (
              <Tag key={text}>{text}</Tag>
            ))}
          </span>
          <span className={styles.foot}>
            <span className={styles.line}>
              {BrandName && <Iconfont icon="keyword-brand" />} {BrandName}
            </span>
            {IsProtocol && <Tag tone="blue">协议价</Tag>}
            <Price value={toFixed(MinPrice ?? Number.NaN)} unit="起" />
          </span>
        </span>
      </button>
      {openMap && (
        <div className={styles.route}>
          <Iconfont icon="address" />
          <span className={styles.line}>{joined(' · ', distance, CAddress)}</span>
          <Button kind="link" onClick={() => openMap(rowData)}>
            查看线路
            <Iconfont icon="arrow-right" />
          </Button>
        </div>
      )}
    </article>
  )
}
