/*
 * Draws the user's own page: a header with their details, order shortcuts, company balances,
 * coupon counts and the entry cards. One AccountHome model supplies the changing figures and the
 * settlement dialog's state, while the tables from `entries` supply titles and links. The figures
 * are loaded when the model is made and again whenever the page is shown. The settlement row only
 * opens the dialog; the model sends the application and closes the dialog on success.
 */
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { Face } from '~/components/company/Face'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { StatusBar } from '~/components/kit/chrome/StatusBar'
import { Card } from '~/components/kit/display/Card'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { TabBar } from '~/components/shell/TabBar'
import { navigateTo } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { ownFace } from '~/services/company/faces'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { maskMobile } from '~/services/core/values/mask'
import type { AccountRecord } from '~/services/methods/account'
import { AccountHome } from './AccountHome'
import styles from './accountHome.module.css'
import { cardTabs, entryTabs, MoneyTabs, orderTabs } from './entries'

/**
 * Loaded through import() so that the dialog's code is not a static part of this page, as many
 * visits never open it.
 */
const SettlementDialog = lazySheet(() => import('./SettlementDialog'))

/**
 * The whole header is one button that leads to the account details. It needs a complete account
 * record, because MyInfo.Result is read without a fallback.
 */
function Header({ user }: { user: AccountRecord }) {
  const { Account, Company } = user.MyInfo.Result
  return (
    <button
      type="button"
      className={styles.header}
      onClick={() => navigateTo({ url: '/packageAccount/pages/myAccount/index' })}
    >
      <Face url={ownFace(user)} className={styles.face} />
      <span className={styles.person}>
        <span className={styles.name}>
          <b>{user.EmpName}</b>
          {Account.RoleName && <span className={styles.role}>{Account.RoleName}</span>}
        </span>
        <span>{maskMobile(Account.Mobile)}</span>
        <span>{Company.DepartmentRootName}</span>
      </span>
      <Iconfont size={18} />
    </button>
  )
}

interface FigureProps {
  icon?: IconSource
  /** The number that is shown; missing while it is not known, because a 0 would be read as a real count. */
  value?: number
  unit: string
  label: string
}

/**
 * `??` replaces only a missing value: a counted 0 reads "0张", an unknown count "--张". With `||`
 * the two would look alike.
 */
const Figure = ({ icon, value, unit, label }: FigureProps) => (
  <>
    <span className={styles.figure}>
      {icon && <Iconfont icon={icon} size={18} className={styles.glyph} />}
      <b>{value ?? '--'}</b>
      {unit}
    </span>
    {label}
  </>
)

export default HOC()(function AccountIndex() {
  const user = useUser()
  // The model reads the balances and both coupon counts side by side. A count that fails leaves
  // its figure as it was, so one failure does not blank the others.
  const home = useModel(
    () => new AccountHome(user),
    (made) => made.load(),
  )
  // Showing the page again repeats the load, so a coupon activated on another page is counted on
  // return. What onShow returns goes to React as the effect's cleanup. `load` can be passed bare
  // because the model binds its methods.
  useEffect(() => {
    QlpTrack('首页')
    return onShow(home.load)
  }, [home])
  // The balances have a card only for companies with `isDepositAndCredit`; each figure is then
  // picked by the `field` of its MoneyTabs entry.
  const { balances } = home
  // The dialog is mounted only while `showAtModal` is set, but its inputs live in
  // `home.settlement`, which stays with the model. The first row's title can be the key of an
  // entry card because entryTabs returns no empty groups.
  return (
    <Page>
      <div className={styles.curtain}>
        <StatusBar />
      </div>
      <Header user={user} />
      <Cards className={styles.cards}>
        <Card title="我的订单">
          <div className={styles.shortcuts}>
            {orderTabs.map(({ title, icon, onClick }) => (
              <button key={title} type="button" onClick={onClick}>
                <Iconfont icon={icon} size={28} />
                {title}
              </button>
            ))}
          </div>
        </Card>
        {balances.isDepositAndCredit && (
          <Card title="现金账户">
            <div className={styles.figures}>
              {MoneyTabs.map(({ title, icon, field }) => (
                <p key={field}>
                  <Figure icon={icon} value={balances[field]} unit="元" label={title} />
                </p>
              ))}
            </div>
          </Card>
        )}
        <Card title="我的卡包">
          <div className={styles.figures}>
            {cardTabs.map(({ title, kind, onClick }) => (
              <button key={kind} type="button" onClick={onClick}>
                <Figure value={home.coupons[kind]} unit="张" label={title} />
              </button>
            ))}
          </div>
        </Card>
        {entryTabs(user, () => home.setShowAtModal(true)).map((rows) => (
          <Card key={rows[0]?.title} rows>
            {rows.map(({ title, onClick }) => (
              <EntryBar key={title} label={title} onClick={onClick} />
            ))}
          </Card>
        ))}
      </Cards>
      <TabBar current={4} />
      {home.showAtModal && (
        <SettlementDialog
          company={user.CorpName}
          settlement={home.settlement}
          onSubmit={home.applyForSettlement}
          onClose={() => home.setShowAtModal(false)}
        />
      )}
    </Page>
  )
})
