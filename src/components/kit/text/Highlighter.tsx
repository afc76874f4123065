import styles from './Highlighter.module.css'

interface HighlighterProps {
  /** A backend may have left it out. */
  textToHighlight: string | null | undefined
  /** The text to mark, in whatever case. */
  searchWords: string
  className?: string
}

/** The pieces of a text: every second one is the searched text. */
function split(text: string, word: string): string[] {
  const pieces: string[] = []
  const [lowText, lowWord] = [text.toLowerCase(), word.toLowerCase()]
  let from = 0
  // Some letters change their length with their case: then nothing is marked rather than the wrong part.
  const canMark = lowWord !== '' && lowText.length === text.length
  for (let at = canMark ? lowText.indexOf(lowWord) : -1; at >= 0; at = lowText.indexOf(lowWord, from)) {
    pieces.push(text.slice(from, at), text.slice(at, at + lowWord.length))
    from = at + lowWord.length
  }
  return [...pieces, text.slice(from)]
}

/** A text in which what the user searches for is marked. */
export const Highlighter = ({ textToHighlight, searchWords, className }: HighlighterProps) => (
  <span className={className}>
    {split(textToHighlight ?? '', searchWords).map((piece, index) =>
      index % 2 > 0 ? (
        <mark key={index} className={styles.mark}>
          {piece}
        </mark>
      ) : (
        piece
      ),
    )}
  </span>
)
