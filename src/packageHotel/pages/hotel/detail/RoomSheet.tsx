/*
 * Shows one room in a popup: its pictures to swipe, a row of facts with icons, and its facilities
 * in one line. The room and the facilities come ready as props, so nothing is fetched here. A fact
 * that the room lacks is left out.
 */
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Facts } from '~/components/kit/display/Facts'
import { Slider } from '~/components/kit/display/Slider'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { RoomRate } from '~/services/hotels/handOffs'
import { onHotelHost } from '~/services/hotels/hotelPictures'
import styles from './popups.module.css'

interface RoomSheetProps {
  title: string
  room: NonNullable<RoomRate['RoomInfo']>
  facilities: RoomRate['FacilityList']
  onClose: () => void
}

/** What a room looks like and what it has; drawn while it is open. */
export default function RoomSheet({ title, room, facilities, onClose }: RoomSheetProps) {
  const { Name, RoomImage, BedType, ADTQty, Area, Internet, IsNoSmoking, Floor } = room
  // A missing bed type, area or floor leaves its entry without text, and a guest count of 0 stays
  // the number 0, hence the 0 in the type. The list below draws non-empty strings alone, so 2
  // guests read "2人" and 0 guests give no row.
  const facts: [IconSource, string | 0][] = [
    ['hotel', BedType],
    ['person', ADTQty && `${ADTQty}人`],
    ['room-area', Area],
    ['room-internet', Internet],
    ['room-smoking', IsNoSmoking],
    ['building', Floor && `${Floor}层`],
  ]
  // A room without pictures still gets one slide, so the slider is not handed an empty list.
  return (
    <FloatLayout defaultPopup title={Name || title} onClose={onClose}>
      <Slider
        circular
        label="房间图片"
        marks="dots"
        slides={RoomImage?.length ? RoomImage.map(onHotelHost) : ['']}
        renderSlide={(address) => <HotelPicture className={styles.roomPicture} src={address} />}
      />
      <ul className={styles.roomFacts}>
        {facts.map(([icon, text]) =>
          text && typeof text === 'string' ? (
            <li key={icon}>
              <Iconfont icon={icon} size={16} color="var(--text-3)" /> {text}
            </li>
          ) : null,
        )}
      </ul>
      {facilities && facilities.length > 0 && <Facts facts={[['便利设施', facilities.join(',')]]} />}
    </FloatLayout>
  )
}
