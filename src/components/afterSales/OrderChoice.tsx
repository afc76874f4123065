import { lazyPopup } from '~/components/kit/popups/lazyPopup'

interface OrderChoiceProps {
  onChoose: (orderNumber: string) => void
  onBack: () => void
}

/** The `OrderPicker`, fetched when it opens: it brings the whole order card with it. */
export const OrderChoice = lazyPopup<OrderChoiceProps>('选择订单', async () => {
  const { OrderPicker } = await import('~/components/applications/OrderPicker')
  return {
    default: ({ onChoose, onBack }: OrderChoiceProps) => (
      <OrderPicker onClick={({ SOShortNr }) => onChoose(SOShortNr)} onClose={onBack} />
    ),
  }
})
