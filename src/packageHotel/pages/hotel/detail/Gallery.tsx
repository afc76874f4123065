/*
 * Draws a hotel's pictures grouped by category, with a row of chips to narrow them to one group.
 * The categories are worked out from the shared detail record on every drawing, so they appear as
 * soon as that record does. Each category shows a few small pictures, and a tap on one opens the
 * full set of that category in the picture viewer.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Button } from '~/components/kit/buttons/Button'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { previewImage } from '~/components/kit/pictures/previewImage'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { Asked } from '~/services/core/async/Asked'
import { convertImgUri, onHotelHost } from '~/services/hotels/hotelPictures'
import type { HotelDetail } from '~/services/methods/hotels'
import { imageCategory } from './hotelFacilities'
import styles from './popups.module.css'

/**
 * Number of thumbnails per category. It is also the index of the first picture that has no
 * thumbnail, which is where "查看更多" begins.
 */
const SHOWN = 6

function Category({ title, addresses }: { title: string; addresses: string[] }) {
  // The viewer gets addresses without a size, while the thumbnails below ask for 300 by 180. Both
  // lists keep the order of addresses, so a thumbnail's index also finds its large picture.
  const urls = addresses.map((address) => convertImgUri(onHotelHost(address)))
  const enlarge = (index: number) => previewImage({ urls, current: urls[index] })
  // With 8 pictures, indexes 0 to 5 get thumbnails and "查看更多" opens index 6, the seventh. The
  // button is there only for more than six, so that index exists whenever it can be tapped.
  return (
    <Card
      title={`${title}(${urls.length}张)`}
      showBorder={false}
      rightContent={
        urls.length > SHOWN && (
          <Button kind="link" onClick={() => enlarge(SHOWN)}>
            查看更多
            <Iconfont icon="arrow-right" />
          </Button>
        )
      }
    >
      <div className={styles.thumbs}>
        {addresses.slice(0, SHOWN).map((address, index) => (
          <button key={index} type="button" aria-label={`${title}图片${index + 1}`} onClick={() => enlarge(index)}>
            <HotelPicture src={convertImgUri(onHotelHost(address), { width: 300, height: 180 })} />
          </button>
        ))}
      </div>
    </Card>
  )
}

/** The pictures of a hotel by what they show; drawn while it is open. */
export default observer(function Gallery({ detail, onBack }: { detail: Asked<HotelDetail>; onBack: () => void }) {
  // Key of the chosen category; undefined stands for all of them.
  const [chosen, setChosen] = useState<string>()
  const categories = detail.value ? imageCategory(detail.value) : []
  // Sum over the categories, so it agrees with the numbers on the chips; a picture listed under
  // two categories counts twice.
  const count = categories.flatMap(([, addresses]) => addresses).length
  // While nothing is chosen, (chosen ?? key) equals every key and all categories are drawn;
  // otherwise just the matching one is. The function given to AskedView ignores its argument
  // because the categories were already taken from detail.value above.
  return (
    <PopupPage
      title={detail.value ? `全部图片(${count}张)` : '全部图片'}
      onBack={onBack}
      head={
        count > 0 && (
          <Chips scroll className={styles.categories}>
            <Chip isChosen={chosen === undefined} onClick={() => setChosen(undefined)}>
              全部 {count}
            </Chip>
            {categories.map(([key, addresses]) => (
              <Chip key={key} isChosen={key === chosen} onClick={() => setChosen(key)}>
                {key} {addresses.length}
              </Chip>
            ))}
          </Chips>
        )
      }
    >
      <AskedView asked={detail}>
        {() => (
          <Cards>
            {count === 0 && <NoData text="暂无图片" />}
            {categories.map(
              ([key, addresses]) => (chosen ?? key) === key && <Category key={key} title={key} addresses={addresses} />,
            )}
          </Cards>
        )}
      </AskedView>
    </PopupPage>
  )
})
