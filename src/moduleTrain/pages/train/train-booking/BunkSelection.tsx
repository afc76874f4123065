/*
 * Lets the travellers state wishes for seats or berths on each train of the trip. The card holds
 * no state: each click or number goes through a function of seatWishes, which returns a changed
 * entry, and the card passes the whole list with that entry replaced to onChange. The number of
 * travellers limits what can be wished for.
 */
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { BunkSelectionEntry } from '~/services/trains/trainBooking'
import styles from './BunkSelection.module.css'
import { type Berth, berthNames, getSleeperMax, handleSeatToggle, handleSleeperChange, seatRows } from './seatWishes'

interface WishProps<Value> {
  value: Value
  employeesCount: number
  onChange: (value: Value) => void
}

/** The seats of a row in the coach, from window to window. */
function Seats({ value, employeesCount, onChange }: WishProps<BunkSelectionEntry>) {
  // A mode without a seat plan renders nothing. Otherwise the two strings hold the letters on
  // either side of the aisle.
  const sides = seatRows[value.mode]
  if (!sides) return null
  const seats = (row: number, letters: string) =>
    [...letters].map((letter) => {
      // Row and letter together name the seat, as in 1A or 2F. The same text is the key and is
      // what the entry's list of seats holds.
      const seat = `${row}${letter}`
      const isChosen = value.seats.includes(seat)
      return (
        <button
          key={seat}
          type="button"
          className={styles.seat}
          aria-label={`${row}排 ${letter}`}
          aria-pressed={isChosen}
          onClick={() => onChange(handleSeatToggle(value, seat, employeesCount))}
        >
          <Iconfont icon="seat-service" size={24} />
          {letter}
          {isChosen && <Iconfont icon="check" size={12} className={styles.mark} />}
        </button>
      )
    })
  // A second row is offered from two travellers on, so that one person chooses within a single
  // row.
  return (employeesCount > 1 ? [1, 2] : [1]).map((row) => (
    <div key={row} className={styles.row}>
      <span>窗</span>
      {seats(row, sides[0])}
      <span className={styles.aisle}>过道</span>
      {seats(row, sides[1])}
      <span>窗</span>
    </div>
  ))
}

/**
 * One counter for each kind of berth that the entry names. Its upper limit is computed anew from
 * the entry at each render, since berths taken of one kind leave fewer for the others.
 */
const Berths = ({ value, employeesCount, onChange }: WishProps<BunkSelectionEntry>) => (
  <div className={styles.row}>
    {(Object.entries(value.bunks ?? {}) as [Berth, number][]).map(([berth, count]) => (
      <div key={berth} className={styles.berth}>
        {berthNames[berth]}
        <InputNumber
          label={berthNames[berth]}
          value={count}
          min={0}
          max={getSleeperMax(value, berth, employeesCount)}
          onChange={(next) => onChange(handleSleeperChange(value, berth, next, employeesCount))}
        />
      </div>
    ))}
  </div>
)

/** The seats or berths that the travellers would like, train by train. */
export function BunkSelection({ value, employeesCount, onChange }: WishProps<BunkSelectionEntry[]>) {
  if (value.length === 0) return null
  // A single train with berths is enough for the tip to speak of berths for the whole card.
  const places = value.some(({ bunks }) => bunks) ? '铺位' : '座位'
  return (
    <Card
      title="选择座席"
      showBorder={false}
      rightContent={employeesCount > 0 && `每程可选择${employeesCount}个座位/铺位`}
    >
      {value.map((entry, place) => {
        // Berths are told from seats by the entry's counters and not by its mode. In onChange the
        // entry is found by identity, so the other trains keep their objects unchanged.
        const Wishes = entry.bunks ? Berths : Seats
        return (
          <fieldset key={entry.key} className={styles.segment}>
            <legend className={styles.train}>
              <Tag>第{place + 1}程</Tag> {entry.trainCode} <span>{entry.seatType}</span>
            </legend>
            <Wishes
              value={entry}
              employeesCount={employeesCount}
              onChange={(changed) => onChange(value.map((other) => (other === entry ? changed : other)))}
            />
          </fieldset>
        )
      })}
      <p className={styles.tip}>若剩余{places}无法满足您的需求，系统将自动为您分配。</p>
    </Card>
  )
}
