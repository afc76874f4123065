import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'

interface SiftSheetProps {
  title: string
  doneText?: string
  /** The content is `SideTabs`, and keeps its height from tab to tab. */
  hasTabs?: boolean
  onReset: () => void
  /** Without it the button only closes the sheet. */
  onDone?: () => void
  onClose: () => void
  children: ReactNode
}

/** The frame of a filter of hotels or rooms; drawn while it is open. */
export const SiftSheet = ({
  title,
  doneText = '完成',
  hasTabs,
  onReset,
  onDone,
  onClose,
  children,
}: SiftSheetProps) => (
  <FloatLayout
    defaultPopup={!hasTabs}
    halfPopup={hasTabs}
    isOverLay={hasTabs}
    title={title}
    renderLeftText={
      <Button kind="link" onClick={onReset}>
        重置
      </Button>
    }
    renderFooter={
      <BottomBar>
        <Button onClick={onDone ?? onClose}>{doneText}</Button>
      </BottomBar>
    }
    onClose={onClose}
  >
    {children}
  </FloatLayout>
)
