/*
 * Draws one seat as a button whose icon, spoken label and disabled state all follow from a single
 * derived state. The choice itself is kept by the caller, who passes it in and is told of clicks.
 */
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { SeatMapSeat } from '~/services/methods/flights'
import styles from './SelectSeat.module.css'
import { seatName } from './seatMap'

const marks = {
  可选: { icon: 'seat-service', color: 'var(--text-3)' },
  已选: { icon: 'seat-chosen', color: 'var(--coral-strong)' },
  已被选: { icon: 'seat', color: 'var(--coral-strong)' },
  不可选: { icon: 'seat-unavailable', color: 'var(--line-strong)' },
} as const

type SeatState = keyof typeof marks

export const SeatMark = ({ state }: { state: SeatState }) => <Iconfont {...marks[state]} size={20} />

interface SeatCellProps {
  seat?: SeatMapSeat
  isTaken?: boolean
  isChosen: boolean
  column: number
  onChoose: () => void
}

/**
 * The order of the checks decides: a missing or closed seat comes first, then an occupied one, and
 * the user's own choice last. A seat that is both taken and chosen therefore shows 已被选 and cannot
 * be clicked.
 */
function stateOf({ seat, isTaken, isChosen }: SeatCellProps): SeatState {
  if (!seat || seat.Status === 'C') return '不可选'
  if (seat.Status === 'B' || isTaken) return '已被选'
  return isChosen ? '已选' : '可选'
}

export function SeatCell(props: SeatCellProps) {
  const { seat, isChosen, column, onChoose } = props
  const state = stateOf(props)
  const label = seat ? seatName(seat) : '___'
  return (
    <button
      type="button"
      className={styles.seat}
      style={{ gridColumn: column }}
      aria-label={`${label} ${state}`}
      aria-pressed={isChosen}
      disabled={state === '不可选' || state === '已被选'}
      onClick={onChoose}
    >
      <SeatMark state={state} />
      <span>{label}</span>
    </button>
  )
}
