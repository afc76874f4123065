/*
 * Draws the buttons that sell what is chosen on the product page, and the dialog that opens when a
 * sale has run out. `purchase.ways` decides which buttons appear, and a tap hands the sale mode of
 * its button to `purchase.onSubmit`. When that leaves a `shortage`, the dialog shows its text.
 * Outside a presale, confirming submits again in the ordinary mode, and `onSubmit` clears the
 * shortage first, which closes the dialog.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { Price } from '~/components/kit/display/Price'
import { AtModal } from '~/components/kit/popups/AtModal'
import { ConsultBar } from '~/components/tours/detail/ConsultBar'
import { ProductType } from '~/services/codes/productTypes'
import { amountText } from '~/services/core/values/money'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import { groupOf } from '~/services/tours/travelProduct'
import { ordinaryPrice } from './bookingItems'
import type { Purchase } from './Purchase'
import type { TeamOption } from './TeamChoice'
import type { TravelDetailStore } from './TravelDetailStore'

const yuan = (amount: number | undefined) => `¥${amountText(amount)}`

function groupPrices({ unit: { MemberPrice, HeadPrice }, PersonQty }: TeamOption): string {
  const forMembers = `${yuan(MemberPrice)}(${groupOf(PersonQty)})`
  // A member price of 428 and a head price of 398 are both shown, the second marked as the head's;
  // equal prices are shown once.
  return HeadPrice === MemberPrice ? forMembers : `${forMembers} ${yuan(HeadPrice)}(团长价)`
}

/** The ways of buying what is chosen, and the question that comes when a sale has nothing left. */
export const PurchaseBar = observer(({ store, purchase }: { store: TravelDetailStore; purchase: Purchase }) => {
  // `closeShortage` can be taken off the object because `Purchase` binds its methods with
  // `autoBind`.
  const { ways, isAwaited, shortage, closeShortage } = purchase
  const unit = store.choice.current
  const option = store.team.Item
  // Passes no running group, so the group button starts a new one.
  const buy = (mode: ProductType) => () => void purchase.onSubmit(mode)
  const left = unit?.kill?.record?.SecondKillQty
  // Without a sale record there is no stock text. A count of 0 or more is printed as it is, while
  // a negative one is a code that `getStockDisplay` puts into words.
  const stock = left === undefined ? '' : ` 秒杀库存仅剩：${left < 0 ? QlpTravelApi.getStockDisplay(left) : left}`
  return (
    <ConsultBar code={store.detail.value?.Code ?? ''} note={purchase.isSellable ? undefined : '已下架'}>
      {ways.includes('direct') && unit && (
        <Button kind="second" note={yuan(ordinaryPrice(unit))} onClick={buy(ProductType.General)}>
          直接购买
        </Button>
      )}
      {ways.includes('group') && (
        <Button note={option ? groupPrices(option) : '…'} disabled={!option} onClick={buy(ProductType.Group)}>
          发起拼团
        </Button>
      )}
      {ways.includes('flash') && (
        <Button note={!store.isFlash && yuan(unit?.kill?.price) + stock} onClick={buy(ProductType.Spike)}>
          立即秒杀
        </Button>
      )}
      {ways.includes('plain') && (
        <Button disabled={isAwaited} onClick={buy(store.isPresale ? ProductType.Advance : ProductType.General)}>
          立即预订
        </Button>
      )}
      {shortage && (
        <AtModal
          title="提示"
          onConfirm={store.isPresale ? closeShortage : buy(ProductType.General)}
          onClose={closeShortage}
        >
          <p>{shortage.text}</p>
          {!store.isPresale && (
            <p>
              原价：
              <Price size="medium" value={amountText(shortage.price)} />
            </p>
          )}
        </AtModal>
      )}
    </ConsultBar>
  )
})
