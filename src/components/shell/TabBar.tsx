/*
 * Draws the bottom navigation and keeps the unread badge on it up to date. The tabs are plain data
 * with their own click handlers, so a caller can pass other tabs without touching the bar. The
 * badge's count starts at 0, is first asked for after the bar has been drawn and then every 30
 * seconds until the bar is removed.
 */
import { useEffect, useState } from 'react'
import { bottomEdge } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { afterDrawing } from '~/platform/afterDrawing'
import type { PageUrl } from '~/platform/navigation'
import { navigateTo, redirectTo } from '~/platform/navigation'
import { poll } from '~/services/core/async/poll'
import { homePage } from '~/services/core/routes'
import { countUnread } from '~/services/messages/InboxStore'
import styles from './TabBar.module.css'

/**
 * The title also serves as the key of the button, so it must be unique within a bar.
 */
export interface MainTab {
  title: string
  icon: IconSource
  act_icon: IconSource
  hasUnread?: boolean
  onClick: () => void
}

const go = (url: PageUrl) => () => redirectTo({ url })
const open = (url: PageUrl) => () => navigateTo({ url })

const mainTabs: MainTab[] = [
  { title: '主页', icon: 'tab-home', act_icon: 'tab-home-active', onClick: go(homePage) },
  {
    title: '行程',
    icon: 'tab-trips',
    act_icon: 'tab-trips-active',
    onClick: go('/packageAccount/pages/itineraryOrder/index'),
  },
  {
    title: '消息',
    icon: 'tab-messages',
    act_icon: 'tab-messages-active',
    hasUnread: true,
    onClick: open('/packageMessage/pages/index/index'),
  },
  {
    title: '订单',
    icon: 'tab-orders',
    act_icon: 'tab-orders-active',
    onClick: open('/packageAccount/pages/myOrder/myOrder?orderType=0'),
  },
  { title: '我的', icon: 'tab-mine', act_icon: 'tab-mine-active', onClick: go('/packageAccount/pages/index/index') },
]

/**
 * The last known number of unread messages; 0 until the first answer, which shows no badge.
 */
function useUnread(): number {
  const [unread, setUnread] = useState(0)
  useEffect(() => {
    // Returning false keeps the polling going; it goes on after a failed question too.
    async function ask(): Promise<boolean> {
      const count = await countUnread()
      // An undefined count means that it could not be learnt, so the previous number stays.
      if (count !== undefined) setUnread(count)
      return false
    }
    // At first this cancels the delayed start; once polling has begun it is replaced by the
    // function that ends the polling.
    let stop = afterDrawing(() => {
      stop = poll(ask, { every: 30_000 })
    })
    // Reads the variable only at removal. Returning it directly would hand over the first
    // function, and polling that has begun would go on without the bar.
    return () => stop()
  }, [])
  return unread
}

interface TabBarProps {
  /** The position of the open tab, counted from 0. */
  current?: number
  /** The tabs, where they are not those of the five main pages. */
  tabs?: readonly MainTab[]
}

/** The bottom bar of the main pages. */
export function TabBar({ current = 0, tabs = mainTabs }: TabBarProps) {
  const unread = useUnread()
  return (
    <nav className={classes(bottomEdge, styles.bar)}>
      {tabs.map(({ title, icon, act_icon, hasUnread, onClick }, index) => (
        <button
          key={title}
          type="button"
          className={classes(styles.tab, index === current && styles.current)}
          aria-current={index === current ? 'page' : undefined}
          onClick={onClick}
        >
          <span className={styles.glyph}>
            <Iconfont icon={index === current ? act_icon : icon} size={20} />
            {hasUnread && unread > 0 && <span className={styles.badge}>{unread}</span>}
          </span>
          {title}
        </button>
      ))}
    </nav>
  )
}
