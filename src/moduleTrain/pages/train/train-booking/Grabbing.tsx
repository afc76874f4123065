/*
 * Collects the alternatives of an order that waits for tickets: further days, trains and seat
 * classes, and the time at which it gives up. All values are read from the booking's filter and
 * every change goes back through store.changeAlternates, after which the observer renders the new
 * state. The seat sheet gets the booked train first and the alternate trains after it, so its
 * classes depend on the trains chosen before.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { TrainCalendar } from '~/components/trains/search/TrainCalendar'
import { monthAndDay } from '~/services/core/values/dates'
import { alternatesOf, deadlineOf, openDeadlines, TOO_LATE } from '~/services/trains/booking/grabbing'
import type { ReservationAlternateData } from '~/services/trains/trainBooking'
import styles from './Grabbing.module.css'
import type { TrainBookingStore } from './TrainBookingStore'

/**
 * The popups are imported lazily, so their code need not come with the form.
 */
const TrainNumberPop = lazyPopup('选择车次(建议多选)', () => import('./TrainNumberPop'))
const SeatPop = lazySheet(() => import('./SeatPop'))

/** For a train without tickets: which others would do, and until when the order keeps trying. */
export const Grabbing = observer(({ store }: { store: TrainBookingStore }) => {
  // One value names the open popup, so two can't be open at the same time, and undefined means
  // that none is.
  const [open, setOpen] = useState<'日期' | '车次' | '座席'>()
  const { filter } = store.booking
  const { datas, items, travel_time, minDate, maxDate } = filter
  // Without the train's data there is nothing to wait for. This return has to stay below the hook,
  // which must run in every render.
  if (!datas) return null
  const train = datas.train_data
  const { selectedTravelTime, selectedTrainList, selectedSeats } = alternatesOf(filter)
  const deadlines = openDeadlines(filter)
  // Asked from the filter at each render and not read from the stored minutes, because an end
  // chosen earlier may have gone by. When it is undefined, no chip is marked and the note tells
  // that it is too late.
  const deadline = deadlineOf(filter)
  const close = () => setOpen(undefined)
  // Closes the popup and hands on just the field that it edited, so a confirmed choice of days
  // doesn't touch the trains or the seats. The deadline chips skip this step, having no popup to
  // close.
  const take = (changes: Partial<ReservationAlternateData>) => {
    close()
    store.changeAlternates(changes)
  }
  // The kind serves both as part of the label and as the value that opens the matching popup. An
  // empty choice joins to an empty text.
  const row = (kind: NonNullable<typeof open>, chosen: string[]) => (
    <InfoItem
      isEditing
      label={`备选${kind}`}
      note="多选"
      placeholder="建议多选"
      text={chosen.join(',')}
      onClick={() => setOpen(kind)}
    />
  )

  return (
    <>
      <Card rows>
        <div className={styles.head}>
          <h2>
            {train.from_station}-{train.arrive_station}
          </h2>
          {monthAndDay(travel_time)} {train.from_time}开 {train.train_code} {items.type}
        </div>
        {row('日期', selectedTravelTime.map(monthAndDay))}
        {row(
          '车次',
          selectedTrainList.map(({ train_code }) => train_code),
        )}
        {row(
          '座席',
          selectedSeats.map(({ seatName }) => seatName),
        )}
      </Card>
      <Card title="抢票截至时间">
        <Chips className={styles.deadlines}>
          {deadlines.map(({ title, minutes }) => (
            <Chip
              key={minutes}
              isChosen={minutes === deadline}
              onClick={() => store.changeAlternates({ deadlineMinute: minutes })}
            >
              {title}
            </Chip>
          ))}
        </Chips>
        <p className={styles.note}>
          {deadline === undefined ? (
            TOO_LATE
          ) : (
            <>
              您当前选择的截止时间为<b>{deadlines.find(({ minutes }) => minutes === deadline)?.title}</b>
              ，请您根据实际规划，选择合理的抢票截止时间
            </>
          )}
        </p>
      </Card>
      {open === '日期' && (
        <TrainCalendar
          isMultiple
          {...{ selectedTravelTime, minDate, maxDate }}
          activeDate={travel_time}
          selectedTrainCount={selectedTrainList.length}
          onConfirm={(selectedTravelTime) => take({ selectedTravelTime })}
          onClose={close}
        />
      )}
      {open === '车次' && (
        <TrainNumberPop
          booking={filter}
          onConfirm={(selectedTrainList) => take({ selectedTrainList })}
          onBack={close}
        />
      )}
      {open === '座席' && (
        <SeatPop
          booking={filter}
          selectedTrains={[train, ...selectedTrainList]}
          selectedSeats={selectedSeats}
          onConfirm={(selectedSeats) => take({ selectedSeats })}
          onClose={close}
        />
      )}
    </>
  )
})
