import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { afterDrawing } from '~/platform/afterDrawing'
import { isShown } from '~/platform/visibility'
import styles from './Slider.module.css'

interface SliderProps<T> {
  label: string
  slides: readonly T[]
  renderSlide: (slide: T, isCurrent: boolean) => ReactNode
  /** The first slide follows the last. */
  circular?: boolean
  /** The slides turn by themselves until the user takes over. */
  autoplay?: boolean
  /** The edge of the next slide says that there is more. */
  peek?: boolean
  /** Says which slide is shown: dots below, dots or a count over a picture. */
  marks?: 'dots' | 'light-dots' | 'count'
  className?: string
}

const TURN = 4000

/** Slides side by side, moved by the web view's own scrolling. */
export function Slider<T>({ label, slides, renderSlide, circular, autoplay, peek, marks, className }: SliderProps<T>) {
  const track = useRef<HTMLDivElement>(null)
  const [index, setIndex] = useState(0)
  const [isTouched, setTouched] = useState(false)
  const count = slides.length
  // A ring has a copy of its last slide before the first, and one of its first behind the last; both are drawn after
  // the first frame.
  const isRing = Boolean(circular && count > 1)
  const [copies, setCopies] = useState(0)
  useEffect(() => (isRing ? afterDrawing(() => setCopies(1)) : setCopies(0)), [isRing])
  const places = Array.from({ length: count + 2 * copies }, (_, place) => place - copies)

  const step = () => track.current?.firstElementChild?.getBoundingClientRect().width ?? 0
  const show = (slide: number, behavior?: 'smooth') =>
    track.current?.scrollTo({ left: (slide + copies) * step(), behavior })

  // The shown slide stays when the track gets its width, or another one.
  const settled = useRef({ slide: 0, width: 0 })
  function realign(): void {
    settled.current.width = step()
    show(settled.current.slide)
  }
  useLayoutEffect(() => {
    if (!copies || !track.current) return
    realign()
    const watcher = new ResizeObserver(() => step() !== settled.current.width && realign())
    watcher.observe(track.current)
    return () => watcher.disconnect()
  }, [copies])

  useEffect(() => {
    if (!autoplay || isTouched || count < 2 || matchMedia('(prefers-reduced-motion: reduce)').matches) return
    const timer = setInterval(() => isShown() && show(index + 1, 'smooth'), TURN)
    return () => clearInterval(timer)
  }, [autoplay, isTouched, count, index])

  function follow(left: number): void {
    const width = step()
    // A view that is put away has no width, and says nothing about the slide.
    if (width < 1 || (copies && width !== settled.current.width)) return
    const place = left / width - copies
    const slide = (Math.round(place) + count) % count
    settled.current.slide = slide
    setIndex(slide)
    if (copies && (place < -0.99 || place > count - 0.01)) show(slide)
  }

  return (
    <section className={classes(styles.slider, className)} aria-label={label}>
      <div
        ref={track}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must be reached by keyboard
        tabIndex={0}
        className={classes(styles.track, peek && count > 1 && styles.peek)}
        onScroll={({ currentTarget }) => follow(currentTarget.scrollLeft)}
        onPointerDown={() => setTouched(true)}
      >
        {places.map((place) => (
          <div key={place} className={styles.slide} inert={place < 0 || place === count}>
            {renderSlide(slides[(place + count) % count] as T, place === index)}
          </div>
        ))}
      </div>
      {marks === 'count' && count > 0 && (
        <span className={styles.count}>
          {index + 1}/{count}
        </span>
      )}
      {marks?.endsWith('dots') && count > 1 && (
        <div className={classes(styles.dots, marks === 'light-dots' && styles.light)}>
          {slides.map((_, slide) => (
            <button
              key={slide}
              type="button"
              className={classes(styles.dot, slide === index && styles.current)}
              aria-label={`第${slide + 1}页`}
              aria-current={slide === index}
              onClick={() => show(slide, 'smooth')}
            />
          ))}
        </div>
      )}
    </section>
  )
}
