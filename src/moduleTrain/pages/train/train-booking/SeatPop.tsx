/*
 * Offers the seat classes of the booked train and its alternates, grouped by kind of train. The
 * choice is a draft in this component: confirming hands it to onConfirm, while closing drops it.
 * For each class a verdict under the travel policy decides whether it is shown, marked or refused
 * when ticked.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tips } from '~/components/kit/display/Tips'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { BreachMark } from '~/components/trains/results/BreachMark'
import { showToast } from '~/platform/overlay'
import { alternateVerdict, type SeatedTrain } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { isShownFare } from '~/services/trains/results/trainOffer'
import { barredText } from '~/services/trains/results/trainPurchase'
import { type AlternateSeat, getAllSeats } from './alternateSeats'
import styles from './Grabbing.module.css'

interface SeatPopProps {
  booking: ChosenTrain
  /** The booked train and its alternates. */
  selectedTrains: readonly SeatedTrain[]
  selectedSeats: AlternateSeat[]
  /**
   * Receives the whole new choice and not a difference. It may be empty, which leaves the order
   * without alternate classes.
   */
  onConfirm: (seats: AlternateSeat[]) => void
  onClose: () => void
}

/** Chooses other seat classes that the order may take, under the same policy as the booked one. */
export default function SeatPop({ booking, selectedTrains, selectedSeats, onConfirm, onClose }: SeatPopProps) {
  // The stored seats are just the starting value, so later changes of the prop don't reach an open
  // sheet.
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
            // Compared by name, since a stored seat need not be the same object as the one listed.
            // The list without this seat serves twice: it is shorter than the draft exactly if the
            // seat was chosen, and it is the new draft when the seat is taken off.
            const others = chosen.filter(({ seatName }) => seatName !== seat.seatName)
            const isChosen = others.length < chosen.length
            // The booked class is shown ticked and can't be edited. It keeps the verdict it was
            // booked with, and the test for hidden fares doesn't apply to it.
            const isBooked = seat.seatName === booking.items.type
            const verdict = isBooked ? booking.items : alternateVerdict(booking, seat.seatName, selectedTrains)
            if (!isBooked && !isShownFare(verdict, booking)) return null
            const toggle = () => {
              // Only adding is checked against the policy. A chosen class that has since become
              // barred can still be taken off.
              const barred = isChosen ? undefined : barredText(verdict.contentStatus)
              if (barred) showToast({ title: barred })
              else setChosen(isChosen ? others : [...chosen, seat])
            }
            return (
              <CheckItem
                key={seat.seatName}
                transparent
                position="right"
                checked={isBooked || isChosen}
                isEditing={!isBooked}
                renderWarn={verdict.contentStatus && <BreachMark verdict={verdict} />}
                onChange={toggle}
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
