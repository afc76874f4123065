import type { ReactNode } from 'react'
import { showNotice } from '~/platform/dialog'
import { Opener } from './Opener'

interface DescribeModalProps {
  title?: string
  /** Plain text, with its own line breaks. */
  content?: string
  /** What opens the dialog; without it an information mark. */
  renderContent?: ReactNode
  className?: string
}

/** Explains in a dialog with one button. */
export const DescribeModal = ({ title = '提示', content, renderContent, className }: DescribeModalProps) => (
  <Opener label={title} className={className} onOpen={() => void showNotice(content || '暂无', { title })}>
    {renderContent}
  </Opener>
)
