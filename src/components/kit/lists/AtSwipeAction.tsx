import '~/components/kit/controls.css'
import SwipeAction, { type SwipeActionRef } from 'antd-mobile/es/components/swipe-action'
import { type ReactNode, useEffect, useRef } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './AtSwipeAction.module.css'

interface SwipeOption {
  text: string
  icon: IconSource
  /** The ground of the button; a quiet tone without it. */
  color?: string
  onClick: () => void
}

interface AtSwipeActionProps {
  onDelete?: () => void
  onCopy?: () => void
  /** Buttons in the place of these two. */
  optionContent?: readonly SwipeOption[]
  /** Opens or closes the row whenever it changes. */
  isOpened?: boolean
  onOpened?: () => void
  onClosed?: () => void
  /** The row does not move. */
  disabled?: boolean
  /** The row is a card. */
  card?: boolean
  children: ReactNode
}

const action = (option: SwipeOption, act: (option: SwipeOption) => void) => ({
  key: option.text,
  color: option.color ?? 'var(--papers)',
  onClick: () => act(option),
  text: (
    <span className={styles.action}>
      <Iconfont icon={option.icon} size={20} />
      {option.text}
    </span>
  ),
})

/** A row that moves aside and uncovers what can be done with it. */
export function AtSwipeAction(props: AtSwipeActionProps) {
  const { onDelete, onCopy, optionContent, isOpened = false, disabled, card, children } = props
  const latest = useRef(props)
  latest.current = props
  const place = useRef<HTMLDivElement>(null)
  const row = useRef<SwipeActionRef>(null)
  const isOpen = useRef(false)

  // The library does not tell when a row is swiped shut; how much of the buttons is in sight does.
  useEffect(() => {
    const buttons = !disabled && place.current?.querySelector('.adm-swipe-action-actions-right')
    if (!buttons) return
    const watcher = new IntersectionObserver(
      (changes) => {
        const seen = changes.at(-1)?.intersectionRatio ?? 0
        if (isOpen.current ? seen > 0.1 : seen < 0.9) return
        isOpen.current = !isOpen.current
        latest.current[isOpen.current ? 'onOpened' : 'onClosed']?.()
      },
      { root: place.current, threshold: [0.1, 0.9] },
    )
    watcher.observe(buttons)
    return () => watcher.disconnect()
  }, [disabled])

  useEffect(() => {
    if (isOpened !== isOpen.current) row.current?.[isOpened ? 'show' : 'close']()
  }, [isOpened])

  const options: readonly (SwipeOption | undefined)[] = optionContent ?? [
    onCopy && { text: '复制', icon: 'copy', onClick: onCopy },
    onDelete && { text: '删除', icon: 'delete', color: 'var(--coral-strong)', onClick: onDelete },
  ]
  // A question gives the focus back, and a button that gets it opens the row, which by then may be the next one.
  const act = (option: SwipeOption) => {
    place.current?.focus({ preventScroll: true })
    option.onClick()
  }
  return (
    <div ref={place} tabIndex={-1} className={styles.place}>
      <SwipeAction
        ref={row}
        className={classes(styles.row, card && styles.card)}
        rightActions={disabled ? [] : options.flatMap((option) => (option ? action(option, act) : []))}
      >
        {children}
      </SwipeAction>
    </div>
  )
}
