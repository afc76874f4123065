/*
 * Shows the gallery's sections either bare or beside a menu, inside a frame of a chosen width. The
 * address hash is the state they share: the menu's links change it, and useSection turns each
 * hashchange into a new render. Gallery hands the section on in the iframe's address and also keys
 * the iframe by it, so another section mounts a new frame instead of steering the old one.
 */
import { useEffect, useState } from 'react'
import styles from './gallery.module.css'
import { sections } from './sections'

/**
 * main.tsx draws the menu once the window is wider than 768 pixels, so a larger width here would
 * put the menu inside its own frame.
 */
const widths = [320, 375, 430, 768]

/**
 * Both '#all' and an empty hash give '', which Pieces takes as no filter; '#icons' gives 'icons'.
 */
const sectionOf = (hash: string) => (hash === '#all' ? '' : hash.slice(1))

function useSection(): string {
  const [section, setSection] = useState(() => sectionOf(location.hash))
  useEffect(() => {
    const follow = () => setSection(sectionOf(location.hash))
    addEventListener('hashchange', follow)
    return () => removeEventListener('hashchange', follow)
  }, [])
  return section
}

/** The pieces themselves: one section when the address names it, else all. */
export function Pieces() {
  const chosen = useSection()
  return (
    <>
      {sections
        .filter(({ name }) => !chosen || name === chosen)
        .map(({ name, Section }) => (
          <section key={name} aria-label={name}>
            <h2 className={styles.section}>{name}</h2>
            <Section />
          </section>
        ))}
    </>
  )
}

/** On a wide screen the pieces stand in a frame as wide as a phone: their sizes follow the document's width. */
export function Gallery() {
  const section = useSection()
  const [width, setWidth] = useState(375)
  return (
    <div className={styles.gallery}>
      <nav className={styles.menu}>
        <div className={styles.widths}>
          {widths.map((each) => (
            <button key={each} type="button" aria-pressed={each === width} onClick={() => setWidth(each)}>
              {each}
            </button>
          ))}
        </div>
        <a href="#all" aria-current={section === '' ? 'page' : undefined}>
          All
        </a>
        {sections.map(({ name }) => (
          <a key={name} href={`#${name}`} aria-current={name === section ? 'page' : undefined}>
            {name}
          </a>
        ))}
      </nav>
      <iframe key={section} title="Pieces" className={styles.phone} style={{ width }} src={`gallery.html#${section}`} />
    </div>
  )
}
