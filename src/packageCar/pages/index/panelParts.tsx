/*
 * Shows, for the form and the estimate alike, a banner with the policy's main limits and a row of
 * buttons with the current choices. Both parts read their values from the `CarIndex` they are
 * given and change nothing themselves: a tap calls `page.show` with the name of what to open.
 */
import { observer } from 'mobx-react-lite'
import { Tips } from '~/components/kit/display/Tips'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { LEAVE_NOW, staffNames } from '~/services/cars/booking/carBooking'
import { carPolicy, limitText } from '~/services/cars/booking/carLimits'
import { formatTime } from '~/services/core/values/dates'
import type { CarIndex } from './CarIndex'
import styles from './panelParts.module.css'

// The parts that both the form of a ride and its estimate show.

/** The rules that matter most; a tap shows them all. */
export const CarPolicyBanner = observer(function CarPolicyBanner({ page }: { page: CarIndex }) {
  const policy = carPolicy()
  if (!policy) return null
  const { limit } = page
  const used = page.estimate.currentDatePublicAmount
  const places = policy.Place?.IsUseful ? policy.Place.Detail?.Cities?.map(({ Name }) => Name).join('、') : ''
  // The set drops the application's city only when it equals the whole joined text. With 广州、深圳 in
  // the policy and 广州 in the application, two lines appear; with 广州 in both, one. The filter
  // removes an empty or absent entry.
  const cities = [...new Set([places, page.store.filter.requestNote?.departureName])].filter(Boolean)
  // The heading also appears when there is neither a city nor a limit, so the banner is never
  // blank. The amount used is compared with undefined, not tested for truth, so that a day with 0
  // spent still shows its figures.
  return (
    <Tips onClick={() => page.show('policy')}>
      {(cities.length > 0 || !limit) && <b className={styles.line}>您的差旅政策</b>}
      {cities.map((names) => (
        <span key={names} className={styles.line}>
          用车城市 {names}
        </span>
      ))}
      {limit && (
        <span className={styles.line}>
          用车费用{limitText(limit)}{' '}
          {limit.isDaily && used !== undefined && (
            <>
              (已用{used}元 剩余<b>{limit.leftText}</b>元)
            </>
          )}
        </span>
      )}
    </Tips>
  )
})

/**
 * Without `onClick` the button is disabled and loses its arrow, which turns it into a plain
 * display of the value.
 */
const Choice = ({ icon, onClick, children }: { icon: IconSource; onClick?: () => void; children: string }) => (
  <button type="button" className={styles.choice} disabled={!onClick} onClick={onClick}>
    <Iconfont icon={icon} size={15} />
    <span className={styles.value}>{children}</span>
    {onClick && <Arrow />}
  </button>
)

/** When, who and how it is paid. An application names its travellers itself. */
export const ChoiceRow = observer(function ChoiceRow({ page }: { page: CarIndex }) {
  const { filter, payWay } = page.store
  const { departureDate, staff, requestNote } = filter
  // The time gets no handler and is therefore only shown. The travellers are locked while the page
  // is opening, when their names are still a placeholder, and for good under an application.
  return (
    <div className={styles.choices}>
      <Choice icon="clock">
        {departureDate === LEAVE_NOW ? LEAVE_NOW : formatTime(departureDate, 'M月DD日 HH点mm分')}
      </Choice>
      <Choice icon="person" onClick={requestNote || page.isOpening ? undefined : () => page.show('staff')}>
        {page.isOpening ? '…' : staffNames(staff) || '选择员工'}
      </Choice>
      {payWay && (
        <Choice icon="pay-monthly" onClick={() => page.show('payWay')}>
          {payWay.name}
        </Choice>
      )}
    </div>
  )
})
