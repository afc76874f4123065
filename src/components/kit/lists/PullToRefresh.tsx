import '~/components/kit/controls.css'
import Control from 'antd-mobile/es/components/pull-to-refresh'
import type { ReactNode } from 'react'

interface PullToRefreshProps {
  /** Done when it ends. */
  onRefresh: () => Promise<void>
  children: ReactNode
}

/** What stands in it can be pulled down to be read anew. */
export const PullToRefresh = ({ onRefresh, children }: PullToRefreshProps) => (
  <Control onRefresh={onRefresh}>{children}</Control>
)
