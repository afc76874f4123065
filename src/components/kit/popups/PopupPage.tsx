import type { ReactNode } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { AtScrollView } from './AtScrollView'
import { FloatLayout } from './FloatLayout'

interface PopupPageProps {
  title: string
  onBack: () => void
  /** At the right end of the title bar. */
  rightContent?: ReactNode
  /** Stays under the title bar. */
  head?: ReactNode
  /** Stays at the bottom: a `BottomBar`. */
  footer?: ReactNode
  /** The class of the part that scrolls. */
  className?: string
  children: ReactNode
}

/** A popup as large as the screen that looks like a page: title bar, content that scrolls, bottom bar. */
export const PopupPage = ({ title, onBack, rightContent, head, footer, className, children }: PopupPageProps) => (
  <FloatLayout popup title={title} onClose={onBack}>
    <Navbar onBack={onBack} rightContent={rightContent}>
      {title}
    </Navbar>
    {head}
    <AtScrollView className={className}>{children}</AtScrollView>
    {footer}
  </FloatLayout>
)
