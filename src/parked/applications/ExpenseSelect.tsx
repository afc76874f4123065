/*
 * Asks in a dialog for the category, the amount and the payer of one budget line. The fields start
 * from `value`, or empty for a new line, and live in local state, so the caller hears nothing
 * until `confirm` has accepted them. The categories come from the company service for the company
 * of the session.
 */
import { useState } from 'react'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { AtModal } from '~/components/kit/popups/AtModal'
import { expenseCategory } from '~/parked/expense/expenseCategories'
import { showToast } from '~/platform/overlay'
import { CostInfo } from '~/services/company/company'
import { mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { ResultOf } from '~/services/methods'
import styles from './BudgetDetails.module.css'
import type { BudgetEntry } from './budget'

/**
 * Derived from the method's result, so that a change to the reply's type shows up here.
 */
type Category = NonNullable<ResultOf<'QelApi.Qel.Cost.ExpenseCatagroyByCompanyCode'>['ExpenseCategoryList']>[number]

const categories: PickerList<Category> = {
  title: '请选择费用类型',
  rows: async () => {
    // Read when the rows are asked for and not when the module loads, so that it follows the
    // session of that moment.
    const CompanyCode = sessionState.record?.CorpCode ?? ''
    const reply = await CostInfo.getExpenseCatagroyByCompanyCode({ CompanyCode })
    // The categories at the top only group the others, and cannot be chosen.
    return mapReply(reply, ({ ExpenseCategoryList }) =>
      (ExpenseCategoryList ?? []).filter(({ ParentID }) => ParentID !== 0),
    )
  },
  keyOf: ({ ID }) => ID,
  textOf: ({ CName }) => CName,
  // Uses the same lookup by code as the rows of the budget, so a category looks alike in both
  // places.
  renderRow: ({ Code, CName }) => {
    const { icon, color } = expenseCategory(Code)
    return (
      <span className={styles.category}>
        <Iconfont icon={icon as IconSource} color={color} size={20} />
        {CName}
      </span>
    )
  },
}

interface ExpenseSelectProps {
  /** The line that is changed; none for a new one. */
  value?: BudgetEntry
  onBack: () => void
  onChange: (entry: BudgetEntry) => void
}

/** Asks for a line of a budget: what for, how much, and who pays. */
export function ExpenseSelect({ value, onBack, onChange }: ExpenseSelectProps) {
  // A budget line knows only these three things about its category. `Pick` lets them share the
  // state with a full category from the picker.
  const [category, setCategory] = useState<Pick<Category, 'ID' | 'Code' | 'CName'> | undefined>(
    value && { ID: value.ExpenseCategoryID, Code: value.ExpenseCategoryCode, CName: value.ExpenseCategoryCName },
  )
  // Kept as text, so that half-typed input such as "12." is not rewritten while typing.
  const [amount, setAmount] = useState(value ? String(value.Amount) : '')
  const [isCompanyPay, setCompanyPay] = useState(value?.IsCompanyPay ?? false)

  function confirm(): void {
    // The category is checked first, so one toast shows at a time, and the dialog's fields stay as
    // they are. The pattern takes "12", "12.", "12.5" and ".5" and turns away an empty field, ".",
    // "-3" and "1e3". The test has to come before `Number`, which would make 0 of an empty field.
    if (!category) showToast({ title: '请选择费用类型' })
    else if (!/^(\d+\.?\d*|\.\d+)$/.test(amount)) showToast({ title: '请填写金额' })
    else
      onChange({
        ExpenseCategoryID: category.ID,
        ExpenseCategoryCode: category.Code,
        ExpenseCategoryCName: category.CName,
        Amount: Number(amount),
        IsCompanyPay: isCompanyPay,
      })
  }

  return (
    <AtModal
      title="请输入预算金额"
      showClose
      action={[{ text: '确定', type: 'confirm', primary: true }]}
      onConfirm={confirm}
      onClose={onBack}
    >
      <ListPickerItem
        label="费用类型"
        list={categories}
        value={category?.ID}
        text={category?.CName}
        onChange={setCategory}
      />
      <InputItem label="金额" type="digit" value={amount} onChange={setAmount} />
      <CheckBox
        className={styles.pay}
        label="公司支付"
        checked={isCompanyPay}
        onChange={() => setCompanyPay(!isCompanyPay)}
      />
    </AtModal>
  )
}
