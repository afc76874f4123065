import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tips } from '~/components/kit/display/Tips'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { type AlternateSeat, getAllSeats, type SeatedTrain } from './alternateSeats'
import styles from './Grabbing.module.css'

interface SeatPopProps {
  /** The booked train and its alternates. */
  selectedTrains: readonly SeatedTrain[]
  /** The booked class. */
  currentSeat?: string
  selectedSeats: AlternateSeat[]
  onConfirm: (seats: AlternateSeat[]) => void
  onClose: () => void
}

/** Chooses other classes that would do. */
export default function SeatPop({ selectedTrains, currentSeat, selectedSeats, onConfirm, onClose }: SeatPopProps) {
  const [chosen, setChosen] = useState(selectedSeats)
  const groups = getAllSeats(selectedTrains)
  return (
    <FloatLayout
      defaultPopup
      title="选择座席(建议多选)"
      renderFooter={
        <BottomBar>
          <Button onClick={() => onConfirm(chosen)}>确定</Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      <Tips>
        <p>多选座席，抢票成功率更高</p>
        <p>选择后暂收取最高票价，出票成功后按实际车票价退还差价</p>
      </Tips>
      {groups.length === 0 && <NoData text="暂无座位信息" />}
      {groups.map(({ title, seats }) => (
        <section key={title}>
          <h3 className={styles.heading}>{title}</h3>
          {seats.map((seat) => {
            const others = chosen.filter(({ seatName }) => seatName !== seat.seatName)
            const isChosen = others.length < chosen.length
            const isBooked = seat.seatName === currentSeat
            return (
              <CheckItem
                key={seat.seatName}
                transparent
                position="right"
                checked={isBooked || isChosen}
                isEditing={!isBooked}
                onChange={() => setChosen(isChosen ? others : [...chosen, seat])}
              >
                <span className={styles.class}>
                  {seat.seatName} <span>¥{seat.price}</span>
                </span>
              </CheckItem>
            )
          })}
        </section>
      ))}
    </FloatLayout>
  )
}
