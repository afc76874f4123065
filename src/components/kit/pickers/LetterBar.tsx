/*
 * Turns the height of a pointer on the bar into a letter and reports it once until another letter
 * is reached; clicks from the keyboard, whose `detail` is 0, go to `onChoose` directly.
 */
import { useRef } from 'react'
import styles from './LetterBar.module.css'

interface LetterBarProps {
  letters: readonly string[]
  onChoose: (letter: string) => void
}

/** The letters of a long list, to tap or to slide along. */
export function LetterBar({ letters, onChoose }: LetterBarProps) {
  const last = useRef('')
  function slide(bar: Element, y: number): void {
    const { top, height } = bar.getBoundingClientRect()
    // With 26 letters on a bar 260 high, 25 below its top gives floor(2.5) = 2, the third letter.
    const place = Math.floor(((y - top) / height) * letters.length)
    // A captured pointer may leave the bar: beyond its ends the first or the last letter holds.
    const letter = letters[Math.min(Math.max(place, 0), letters.length - 1)]
    if (!letter || letter === last.current) return
    last.current = letter
    onChoose(letter)
  }
  return (
    <nav
      className={styles.bar}
      aria-label="字母索引"
      onPointerDown={({ currentTarget, clientY, pointerId }) => {
        currentTarget.setPointerCapture(pointerId)
        // Forgotten at each press, so that the same letter can be chosen again.
        last.current = ''
        slide(currentTarget, clientY)
      }}
      onPointerMove={({ currentTarget, clientY, pointerId }) => {
        if (currentTarget.hasPointerCapture(pointerId)) slide(currentTarget, clientY)
      }}
    >
      {letters.map((letter) => (
        // A pointer has chosen already when its click comes.
        <button key={letter} type="button" onClick={({ detail }) => detail === 0 && onChoose(letter)}>
          {letter}
        </button>
      ))}
    </nav>
  )
}
