import '~/components/kit/controls.css'
import Control from 'antd-mobile/es/components/pull-to-refresh'
import type { ReactNode } from 'react'

interface PullToRefreshProps {
  /** The page is up to date when this has ended. */
  onRefresh: () => Promise<void>
  children: ReactNode
}

/** Its children can be pulled down to be read anew. */
export const PullToRefresh = ({ onRefresh, children }: PullToRefreshProps) => (
  <Control onRefresh={onRefresh}>{children}</Control>
)
