/*
 * Lists the receiving accounts of one owner and lets the user add, change, remove or select them.
 * The list is asked for when the component mounts, and again after a removal or an edit, so what
 * is shown comes from the backend and isn't patched locally. Adding and changing share one editor,
 * which is drawn over the list while edited is set.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import styles from '~/components/expense/receivingAccounts/receivingAccounts.module.css'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tips } from '~/components/kit/display/Tips'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { AtSwipeAction } from '~/components/kit/lists/AtSwipeAction'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { showModal } from '~/platform/dialog'
import { AskedRows } from '~/services/core/async/AskedRows'
import { Submission } from '~/services/core/async/Submission'
import { mapReply } from '~/services/core/backend/reply'
import { expenseApi } from '~/services/expense/expense'
import type { ReceivingAccount } from '~/services/methods/expense'
import { AccountEdit } from './AccountEdit'
import { AccountFace } from './AccountFace'
import type { AccountOwner } from './AccountForm'
import { accountCategory } from './expenseCategories'

interface BankListProps extends AccountOwner {
  /** "select" hands back the tapped account; otherwise a tap changes it. */
  mode?: 'select' | 'edit'
  /**
   * Called in "select" mode alone; in "edit" mode changes go to the backend and the owner isn't
   * told.
   */
  onChange?: (account: ReceivingAccount) => void
  onBack: () => void
}

/** The accounts that money can be sent to. */
export const BankList = observer(function BankList({ mode = 'select', onChange, onBack, ...owner }: BankListProps) {
  const { bankAccountType, businessCompany } = owner
  // Created in a state initialiser so that one instance lasts from render to render; the same
  // holds for removal.
  const [accounts] = useState(() => new AskedRows<ReceivingAccount>())
  const [removal] = useState(() => new Submission())
  // Undefined means that the editor is closed, 'new' that it is open and empty, and an account
  // that it is open with that account.
  const [edited, setEdited] = useState<ReceivingAccount | 'new'>()
  const isSelect = mode === 'select'

  const load = () =>
    accounts.ask(async () => {
      // A private owner usually has no company; the request then carries an explicit null.
      const businessCompanyCode = businessCompany?.companyCode ?? null
      const reply = await expenseApi.bankAccount.getList({ bankAccountType, businessCompanyCode })
      // A reply without a list counts as an empty list.
      return mapReply(reply, ({ list }) => list ?? [])
    })
  // The empty dependency list means one load per mount: another owner passed to a mounted list
  // doesn't trigger a new request. The void keeps the promise from being returned to React, which
  // expects a cleanup function or nothing.
  useEffect(() => void load(), [])

  async function remove({ id }: ReceivingAccount): Promise<void> {
    // Nothing is sent until the user confirms.
    if (!(await showModal({ title: '移除', content: '确定要移除该账户吗？' }))) return
    // The list is loaded again only after a truthy result; otherwise the rows stay as they are.
    if (await removal.run('移除中...', () => expenseApi.bankAccount.delete({ id }))) await load()
  }

  return (
    <PopupPage
      title={isSelect ? '选择收款账户' : '收款账户'}
      onBack={onBack}
      footer={
        <BottomBar>
          <Button onClick={() => setEdited('new')}>
            <Iconfont icon="add" />
            添加收款账户
          </Button>
        </BottomBar>
      }
    >
      {isSelect && (
        <Tips
          wide
          showClose
          text={
            businessCompany
              ? `往来单位为[${businessCompany.companyName}]，请选择收款账户以便出纳完成付款`
              : '请维护好收取报销款、借款的收款账户，以便出纳完成自动支付'
          }
        />
      )}
      <AskedListView
        cards
        list={accounts}
        renderRow={(account) => {
          const { colorStop1, colorStop2 } = accountCategory(account.issueType)
          // A shade that makes the card's colours dark enough for white text.
          const shade = 'linear-gradient(rgb(22 40 64 / 45%) 0 0)'
          return (
            <AtSwipeAction card onDelete={() => void remove(account)}>
              <button
                type="button"
                className={styles.account}
                style={{ background: `${shade}, linear-gradient(90deg, ${colorStop1}, ${colorStop2})` }}
                onClick={() => (isSelect ? onChange?.(account) : setEdited(account))}
              >
                <AccountFace account={account} />
              </button>
            </AtSwipeAction>
          )
        }}
      />
      {edited && (
        <AccountEdit
          {...owner}
          value={edited === 'new' ? undefined : edited}
          onBack={() => setEdited(undefined)}
          onChange={() => {
            // The editor closes at once, and the list behind it is then asked for again to show
            // what was saved.
            setEdited(undefined)
            void load()
          }}
        />
      )}
    </PopupPage>
  )
})
