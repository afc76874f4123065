import type { ReactNode } from 'react'
import { Tick } from '~/components/kit/forms/Tick'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { Highlighter } from '~/components/kit/text/Highlighter'
import styles from './ListPicker.module.css'

interface PickerRowProps {
  /** Above the row. */
  heading?: string
  /** Before the text. */
  icon?: IconSource
  text: string
  note?: string
  /** At the end of the row. */
  kind?: string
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

export const PickerRow = (props: PickerRowProps) => {
  const { heading, icon, text, note, kind, word, isChosen, withTick, disabled, onChoose, children } = props
  return (
    <>
      {heading && <h2 className={styles.letter}>{heading}</h2>}
      <button type="button" className={styles.row} aria-pressed={isChosen} disabled={disabled} onClick={onChoose}>
        {withTick && <Tick checked={isChosen} disabled={disabled} />}
        {icon && <Iconfont icon={icon} size={18} color="var(--text-3)" />}
        <span className={styles.texts}>
          {children || (
            <>
              <Highlighter className={styles.text} textToHighlight={text} searchWords={word} />
              {note && <Highlighter className={styles.note} textToHighlight={note} searchWords={word} />}
            </>
          )}
        </span>
        {kind && <small className={styles.kind}>{kind}</small>}
        {!withTick && isChosen && <Tick checked />}
      </button>
    </>
  )
}
