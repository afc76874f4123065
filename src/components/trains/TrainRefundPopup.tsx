import { type ReactNode, useState } from 'react'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { Opener } from '~/components/kit/popups/Opener'

const TrainRefund = lazySheet(() => import('./TrainRefund'))

interface TrainRefundPopupProps {
  /** What opens the rules; without it an information mark. */
  renderContent?: ReactNode
  /** The order holds tickets that were bought without the railway's check of identity. */
  IsExtraFee?: boolean
  className?: string
}

/** The railway's rules for refunds and changes. */
export function TrainRefundPopup({ renderContent, IsExtraFee, className }: TrainRefundPopupProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Opener label="退改说明" className={className} onOpen={() => setOpen(true)}>
        {renderContent}
      </Opener>
      {isOpen && <TrainRefund IsExtraFee={IsExtraFee} onClose={() => setOpen(false)} />}
    </>
  )
}
