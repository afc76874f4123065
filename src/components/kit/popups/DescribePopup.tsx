import { type ReactNode, useEffect, useState } from 'react'
import { RichText } from '~/components/kit/text/RichText'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { formatHtml, isWhiteSpace } from '~/services/core/values/formatHtml'
import { FloatLayout } from './FloatLayout'
import { Opener } from './Opener'

interface DescribePopupProps {
  title?: string
  /** Text of a backend, with or without markup. */
  content?: string
  /** What opens the sheet; without it an information mark. */
  renderContent?: ReactNode
  /** The text of an insurance is still on its way: a tap waits for it. */
  isLoading?: boolean
  className?: string
}

/** Explains in a sheet, for texts of any length; one or two sentences fit a `DescribeModal` or a `Prompt`. */
export function DescribePopup({ title = '提示', content, renderContent, isLoading, className }: DescribePopupProps) {
  const [state, setState] = useState<'closed' | 'waiting' | 'open'>('closed')

  useEffect(() => {
    if (state !== 'waiting') return
    if (!isLoading) return setState('open')
    showLoading({ title: '获取保险说明...' })
    const patience = setTimeout(() => {
      setState('closed')
      showToast({ title: '暂时无法获取保险说明，请稍后重试' })
    }, 10_000)
    return () => {
      clearTimeout(patience)
      hideLoading()
    }
  }, [state, isLoading])

  return (
    <>
      <Opener label={title} className={className} onOpen={() => setState(isLoading ? 'waiting' : 'open')}>
        {renderContent}
      </Opener>
      {state === 'open' && (
        <FloatLayout defaultPopup title={title} onClose={() => setState('closed')}>
          <RichText content={isWhiteSpace(content) ? '暂无' : formatHtml(content)} />
        </FloatLayout>
      )}
    </>
  )
}
