/*
 * Shows the user's cash coupons or discount coupons, depending on the address, and lets them
 * activate one by its code. One Coupons store holds the tabs, the typed code and the loaded rows.
 * The page only chooses the kind and turns the store's state into a loading, failed, empty or
 * filled list.
 */
import { useEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { Coupon } from '~/components/coupons/Coupon'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { Coupons } from '~/services/coupons/ownCoupons'
import styles from './coupon.module.css'

export default HOC()(function AccountCoupon() {
  const user = useUser()
  // Only `type=1` means cash; any other value, or none, means discount. The choice is read once,
  // so store, texts and card type agree for the life of the page.
  const [isCash] = useState(() => currentPage().query.type === '1')
  const coupons = useModel(
    () => new Coupons(isCash ? 'cash' : 'discount', user),
    (made) => made.load(),
  )
  const kind = isCash ? '现金券' : '优惠券'
  // The title has to be set first, because it is then read back as the tracked name: `type=1`
  // gives "我的现金券" for both.
  useEffect(() => {
    document.title = `我的${kind}`
    QlpTrack(document.title)
  }, [kind])
  // Below, 'idle' counts as loading, so the empty text does not flash up before the first load
  // begins. The message is passed on only in the 'failed' state.
  const { state, message } = coupons.coupons
  return (
    <Page>
      <Navbar>我的{kind}</Navbar>
      <div className={styles.head}>
        <ButtonBar plain tabs={coupons.tabs} activeTab={coupons.tabNum} onTabClick={coupons.selectTab} />
        <div className={styles.code}>
          <SearchItem
            showPrefix={false}
            placeholder={isCash ? '输入10位数券码激活现金券' : '输入方案号激活优惠券'}
            buttonTxt={`激活${kind}`}
            value={coupons.couponCode}
            onInput={coupons.setCouponCode}
            onActionClick={coupons.activate}
          />
        </div>
      </div>
      <ListView
        cards
        data={coupons.couponInfos}
        renderRow={(coupon) => <Coupon key={coupon.CcpCode} data={coupon} couponType={isCash ? 1 : 2} />}
        isLoading={state === 'loading' || state === 'idle'}
        failure={state === 'failed' ? message : undefined}
        onRetry={coupons.load}
        renderEmpty={<NoData text="暂无任何数据" />}
      />
    </Page>
  )
})
