/*
 * Draws a flight's cabins as grids and lets one seat be picked in them. A tap changes only a
 * choice held here; the confirm button hands it to the caller, and going back drops it. Seats are
 * compared as objects, not by number, so the seat and the taken ones passed in must be the very
 * objects found in the leg's rows, or they would not be marked.
 */
import { useState } from 'react'
import { Button } from '~/components/buttons/Button'
import { Navbar } from '~/components/chrome/Navbar'
import { Icon } from '~/components/icons/Icon'
import { AtScrollView } from '~/components/popups/AtScrollView'
import { FloatLayout } from '~/components/popups/FloatLayout'
import type { SeatMapSeat } from '~/services/methods/flights'
import type { SeatMapLeg } from './FlightServices'
import { SeatCell, seatIcons } from './SeatCell'
import styles from './SelectSeat.module.css'

interface SelectSeatProps {
  /**
   * Each cabin has its columns, a letter for seats and 0 for an aisle, and rows whose entries
   * stand at the same positions as the columns. An entry may be undefined where there is no seat.
   */
  leg: SeatMapLeg
  /** The traveller's seat until now. */
  seat?: SeatMapSeat
  /** Seats of his fellow travellers, which the airline still thinks free. */
  taken: readonly SeatMapSeat[]
  /**
   * Also called when the popup itself is closed; the choice is not passed on.
   */
  onBack: () => void
  /** Nothing when the traveller wants no seat of his own. */
  onConfirm: (seat: SeatMapSeat | undefined) => void
}

/** The cabin of one flight, from which one traveller chooses one seat. */
export function SelectSeat({ leg, seat, taken, onBack, onConfirm }: SelectSeatProps) {
  // Takes the prop as its starting value only, so a later change of the prop does not move the
  // tick. Tapping the chosen seat again clears it, and confirming then passes undefined.
  const [chosen, setChosen] = useState(seat)

  // Columns A, B, 0, C give tracks of 2, 2, 1 and 2 parts. The aisle at index 2 starts at grid
  // column 3, because grid lines count from 1, and with 20 rows it spans 21, the row of letters
  // included. Row entries in an aisle column draw no cell, as the aisle already fills that space.
  return (
    <FloatLayout popup title="选座服务" onClose={onBack}>
      <Navbar
        onBack={onBack}
        rightContent={
          <Button kind="link" className={styles.confirm} onClick={() => onConfirm(chosen)}>
            确定
          </Button>
        }
      >
        选座服务
      </Navbar>
      <p className={styles.route}>
        {leg.DepartureName}-{leg.ArrivalName}
      </p>
      <AtScrollView className={styles.scroll}>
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
      </AtScrollView>
      <footer className={styles.legend}>
        {(['可选', '已被选', '不可选'] as const).map((state) => (
          <span key={state}>
            <Icon {...seatIcons[state]} size={14} /> {state}
          </span>
        ))}
      </footer>
    </FloatLayout>
  )
}
