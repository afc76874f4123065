/*
 * Gives the steps of the new-colleague form a common frame of title, progress, content and
 * toolbar, and defines the props they share. Validation and saving stay with each step, which
 * passes its own buttons.
 */
import type { ReactNode } from 'react'
import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar, type ToolbarButton } from '~/components/kit/chrome/Toolbar'
import { Steps } from '~/components/kit/display/Steps'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { ClientManInfo } from './ClientManInfo'

export interface StepProps {
  store: ClientManInfo
  onBack: () => void
  /** The step is done. */
  onConfirm: () => void
}

interface StepPageProps {
  /**
   * Counted from zero: the steps pass 0, 1 and 2.
   */
  step: number
  buttons: readonly ToolbarButton[]
  onBack: () => void
  children: ReactNode
}

/** A step of the form for new colleagues. */
export const StepPage = ({ step, buttons, onBack, children }: StepPageProps) => (
  <PopupPage title="新增员工" onBack={onBack} head={<Steps step={step} />} footer={<Toolbar buttonList={buttons} />}>
    <Cards>{children}</Cards>
  </PopupPage>
)
