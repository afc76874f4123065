import type { ReactNode } from 'react'
import { Tick } from '~/components/forms/Tick'
import { Highlighter } from '~/components/text/Highlighter'
import styles from './ListPicker.module.css'

interface PickerRowProps {
  text: string
  note?: string
  /** What the user has typed: marked in text and note. */
  word: string
  isChosen: boolean
  /** Every row has a tick, because several can be chosen. */
  withTick?: boolean
  disabled?: boolean
  onChoose: () => void
  /** Takes the place of text and note. */
  children?: ReactNode
}

export const PickerRow = ({ text, note, word, isChosen, withTick, disabled, onChoose, children }: PickerRowProps) => (
  <button type="button" className={styles.row} aria-pressed={isChosen} disabled={disabled} onClick={onChoose}>
    {withTick && <Tick checked={isChosen} disabled={disabled} />}
    <span className={styles.texts}>
      {children || (
        <>
          <Highlighter className={styles.text} textToHighlight={text} searchWords={word} />
          {note && <Highlighter className={styles.note} textToHighlight={note} searchWords={word} />}
        </>
      )}
    </span>
    {!withTick && isChosen && <Tick checked />}
  </button>
)
