import { type ReactNode, useState } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { Opener } from '~/components/kit/popups/Opener'
import type { ProgressProps } from './RebookProgress'

const RebookProgress = lazyPopup('详情', () => import('./RebookProgress'))

interface RebookDetailProps extends Omit<ProgressProps, 'onBack'> {
  /** A text in place of the record's status. */
  changeState?: string
  /** Drawn in place of status and arrow. */
  renderContent?: ReactNode
  className?: string
}

/** The status of a change or a refund; a tap shows what it costs and how far it is. */
export function RebookDetail({ changeState, renderContent, className, ...progress }: RebookDetailProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Opener className={className} onOpen={() => setOpen(true)}>
        {renderContent ?? (
          <>
            {changeState || progress.info.CustomerDocStatusCName}
            <Iconfont icon="more-right" />
          </>
        )}
      </Opener>
      {isOpen && <RebookProgress {...progress} onBack={() => setOpen(false)} />}
    </>
  )
}
