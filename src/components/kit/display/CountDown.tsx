import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Countdown } from '~/services/core/async/Countdown'
import { formatNumber } from '~/services/core/values/wording'
import styles from './CountDown.module.css'

interface CountDownProps {
  end: Date | number
  /** The time from which it counts, when the backend says it; else the time of the first display. */
  start?: Date | number
  /** Hours, minutes and seconds, each with what follows it, such as "{h}时{m}分{s}秒". */
  format?: string
  prefixContent?: ReactNode
  suffixContent?: ReactNode
  /** Each figure on a red card. */
  isCard?: boolean
  /** Takes the place of the figures when the time has run out. */
  timeoutText?: string
  /** The time has run out, also when it had before. */
  timeOut?: () => void
  className?: string
}

/** Counts down by the clock. Colour and size are those of the text around it. */
export const CountDown = observer(function CountDown({
  end,
  start,
  format = '{h}:{m}:{s}',
  prefixContent,
  suffixContent,
  isCard = true,
  timeoutText,
  timeOut,
  className,
}: CountDownProps) {
  const [countdown] = useState(() => new Countdown())
  const [isStarted, setStarted] = useState(false)
  const [first] = useState(() => ({ end: Number(end), start: Number(start ?? Date.now()) }))
  const { left } = countdown
  const tellEnd = useRef(timeOut)
  tellEnd.current = timeOut

  useEffect(() => {
    // The countdown ends a second early: what users start now has to arrive in time.
    countdown.start(Math.max(0, Math.ceil((first.end - first.start) / 1000) - 1))
    setStarted(true)
    return countdown.stop
  }, [countdown, first])

  const isOut = isStarted && left === 0
  useEffect(() => {
    if (isOut) tellEnd.current?.()
  }, [isOut])

  const figures = {
    h: String(Math.floor(left / 3600)),
    m: formatNumber(Math.floor(left / 60) % 60),
    s: formatNumber(left % 60),
  }
  return (
    <span className={classes(styles.countdown, className)} role="timer">
      {prefixContent}
      {left > 0 &&
        [...format.matchAll(/\{([hms])\}([^{]*)/g)].map(([piece, key, separator]) => (
          <span key={piece}>
            <span className={isCard ? styles.card : styles.figure}>{figures[key as keyof typeof figures]}</span>
            {separator}
          </span>
        ))}
      {isOut && timeoutText}
      {suffixContent}
    </span>
  )
})
