import { useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './RichText.module.css'

interface RichTextProps {
  /** Text of a backend, an airline or a hotel, with or without markup. */
  content: string
  /** False: links are plain text, so that nothing leads away. */
  links?: boolean
  className?: string
}

type Cleaner = (markup: string, links?: boolean) => Node
let cleaner: Cleaner | undefined

const bareText: Cleaner = (markup) =>
  new Text(new DOMParser().parseFromString(markup, 'text/html').body.textContent ?? '')

/** For a page that will need it: fetches the cleaner while the backend is asked, so that the texts come with the rest. */
export const prepareRichText = (): Promise<Cleaner> =>
  import('./cleanMarkup').then(({ cleanMarkup }) => {
    cleaner = cleanMarkup
    return cleanMarkup
  })

/** The only way to draw markup that comes from outside: harmless tags stay, all else is left out. */
export function RichText({ content, links, className }: RichTextProps) {
  const place = useRef<HTMLDivElement>(null)
  const [clean, setClean] = useState(() => cleaner)
  const isPlain = !/<[a-z/!]|&#?\w+;/i.test(content)

  useLayoutEffect(() => {
    if (isPlain) return
    if (clean) {
      place.current?.replaceChildren(clean(content, links))
      return
    }
    prepareRichText().then(
      (loaded) => setClean(() => loaded),
      () => setClean(() => bareText),
    )
  }, [content, links, isPlain, clean])

  // Plain text and markup have elements of their own: what was put into the one is not taken for the other's.
  if (isPlain) return <div className={classes(styles.text, styles.plain, className)}>{content}</div>
  return <div key="markup" ref={place} className={classes(styles.text, className)} />
}
