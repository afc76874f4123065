/*
 * Draws the cabins of one flight as CSS grids, from which a traveller picks a seat. A tap changes
 * only the local choice, which the footer shows with its price; the caller learns of it when the
 * confirm button hands it to `onConfirm`. Going back calls `onBack` without it, so an unconfirmed
 * choice is lost.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Price } from '~/components/kit/display/Price'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { SeatMapSeat } from '~/services/methods/flights'
import type { SeatMapLeg } from './FlightServices'
import { SeatCell, SeatMark } from './SeatCell'
import styles from './SelectSeat.module.css'
import { seatName } from './seatMap'

interface SelectSeatProps {
  leg: SeatMapLeg
  /** The traveller's seat until now. */
  seat?: SeatMapSeat
  /** Seats of fellow travellers, which the airline still thinks free. */
  taken: readonly SeatMapSeat[]
  onBack: () => void
  /** Called with the chosen seat; with nothing when no seat is wanted. */
  onConfirm: (seat: SeatMapSeat | undefined) => void
}

/** The cabin of one flight, from which one traveller chooses one seat. */
export function SelectSeat({ leg, seat, taken, onBack, onConfirm }: SelectSeatProps) {
  // Takes the earlier seat as its start only when mounted; a later change of the prop does not
  // reach it. SeatRows mounts this component anew for each opening. Seats are compared by identity
  // further down, so `seat` and `taken` must hold the very objects that are in `leg.cabins`: an
  // equal copy would not be marked.
  const [chosen, setChosen] = useState(seat)

  // Columns A B C 0 D E F give seven tracks, the fourth half as wide as the others. Grid lines
  // count from 1, so that aisle starts at column 4, and with three rows it spans four: the letters
  // and the seats. Entries under an aisle are skipped because the span already fills their column.
  // A place without a seat still gets a cell, and the check against undefined keeps it from
  // looking chosen while nothing is chosen. Tapping the chosen seat clears the choice.
  return (
    <PopupPage
      title="选座服务"
      onBack={onBack}
      head={
        <div className={styles.head}>
          <p className={styles.route}>
            {leg.DepartureName}-{leg.ArrivalName}
          </p>
          <p className={styles.legend}>
            {(['可选', '已被选', '不可选'] as const).map((state) => (
              <span key={state}>
                <SeatMark state={state} /> {state}
              </span>
            ))}
          </p>
        </div>
      }
      footer={
        <BottomBar
          start={
            chosen ? (
              <span>
                已选:{seatName(chosen)} <Price value={chosen.TotalAmount} />
              </span>
            ) : (
              '未选座'
            )
          }
        >
          <Button onClick={() => onConfirm(chosen)}>确定</Button>
        </BottomBar>
      }
    >
      {leg.cabins.map(({ columns, rows }, cabin) => (
        <div
          key={cabin}
          className={styles.cabin}
          style={{
            gridTemplateColumns: columns.map((letter) => (letter ? 'minmax(0, 2fr)' : 'minmax(0, 1fr)')).join(' '),
          }}
        >
          {columns.map((letter, column) =>
            letter ? (
              <b key={letter} className={styles.letter}>
                {letter}
              </b>
            ) : (
              <span
                key={`aisle ${column}`}
                className={styles.aisle}
                style={{ gridArea: `1 / ${column + 1} / span ${rows.length + 1}` }}
              >
                走道
              </span>
            ),
          )}
          {rows.flatMap((row, number) =>
            row.map(
              (each, column) =>
                columns[column] !== 0 && (
                  <SeatCell
                    key={`${number} ${column}`}
                    seat={each}
                    isTaken={each && taken.includes(each)}
                    isChosen={each !== undefined && each === chosen}
                    column={column + 1}
                    onChoose={() => setChosen(each === chosen ? undefined : each)}
                  />
                ),
            ),
          )}
        </div>
      ))}
    </PopupPage>
  )
}
