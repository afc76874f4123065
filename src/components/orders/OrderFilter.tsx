/*
 * Lets the user edit one condition object in a sheet and hands it back whole. The fields pass
 * their changes through `edit`, which keeps the sheet's own copy and tells the owner by
 * `onChange`; confirming sends that copy and then closes. The sheet does no searching itself.
 * Optional props decide which rows and product types are offered.
 */
import { useState } from 'react'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { DateRange } from '~/components/kit/pickers/DateRange'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { PaymentMethod } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import { defaultCondition, endOfDay, type OrderCondition, startOfDay } from '~/services/orders/salesOrders'
import styles from './OrderFilter.module.css'

/**
 * The value null stands for no restriction. Entries marked `isRare` are left out unless
 * `allProducts` is set; the others need no mark, as a missing one counts as false.
 */
const products = [
  { value: null, label: '全部' },
  { value: ProductCategory.DomesticFlight, label: '国内机票' },
  { value: ProductCategory.InternationalFlight, label: '国际机票' },
  { value: ProductCategory.Hotel, label: '酒店' },
  { value: ProductCategory.Train, label: '火车票' },
  { value: ProductCategory.EuropeRail, label: '欧铁', isRare: true },
  { value: ProductCategory.EuropeRailPass, label: '欧洲通票', isRare: true },
  { value: ProductCategory.Ride, label: '用车' },
  { value: ProductCategory.Insurance, label: '保险' },
  { value: ProductCategory.Visa, label: '签证', isRare: true },
]

const payments = [
  { value: null, label: '全部' },
  { value: PaymentMethod.Now, label: '现付' },
  { value: PaymentMethod.Monthly, label: '月结' },
]

export interface OrderFilterProps {
  /** What the filter begins with; without it the last two months. */
  condition?: OrderCondition
  /** Also offers European trains and visas. */
  allProducts?: boolean
  /**
   * Adds the row that chooses between immediate payment and the monthly bill.
   */
  withPayment?: boolean
  /** The departments to choose from, for the orders of a company. */
  departments?: readonly { value: string; label: string }[]
  /** Every edit, for an owner who keeps them when the filter is closed. */
  onChange?: (condition: OrderCondition) => void
  /**
   * Receives the whole condition, including fields the user left alone, and is called before
   * `onClose`.
   */
  onConfirm: (condition: OrderCondition) => void
  /**
   * Called after confirming and also when the sheet is dismissed. The owner must take the sheet
   * away; it does not hide itself.
   */
  onClose: () => void
}

/** The sheet that narrows a list of orders. */
export function OrderFilter(props: OrderFilterProps) {
  const { allProducts, withPayment, departments, onChange, onConfirm, onClose } = props
  // The prop is just the starting value. A condition that the owner passes later does not replace
  // the edits while the sheet stays mounted.
  const [condition, setCondition] = useState(props.condition ?? defaultCondition)
  // Lays the change over the condition of the current render. Fields that belong together must go
  // in one call, as the product type and its name do: a second call in the same handler would
  // start from the old condition and drop the first change.
  function edit(change: Partial<OrderCondition>) {
    const edited = { ...condition, ...change }
    setCondition(edited)
    // Gets the merged object directly, because `condition` still holds the old values until the
    // next render.
    onChange?.(edited)
  }
  function confirm() {
    onConfirm(condition)
    onClose()
  }
  // The date rows show the first ten characters of the stored moments, so '2024-06-01T00:00:00'
  // reads as 2024-06-01. A chosen day goes back through `startOfDay` or `endOfDay`, so that the
  // last day is covered as well. An unset payment method is turned into null, which selects the
  // entry for all.
  return (
    <FloatLayout
      defaultPopup
      title="筛选"
      renderFooter={<Toolbar buttonList={[{ text: '确定', primary: true, onClick: confirm }]} />}
      onClose={onClose}
    >
      <div className={styles.filter}>
        {departments && (
          <ListPickerItem
            label="部门名称"
            text={departments.find(({ value }) => value === condition.BookerDepartmentCode)?.label ?? ''}
            value={condition.BookerDepartmentCode}
            list={{ title: '部门名称', rows: departments, keyOf: ({ value }) => value, textOf: ({ label }) => label }}
            onChange={({ value }) => edit({ BookerDepartmentCode: value })}
          />
        )}
        <InputItem label="订单号" value={condition.SOShortNr ?? ''} onChange={(SOShortNr) => edit({ SOShortNr })} />
        <InputItem
          label={departments ? '旅客姓名' : '旅客'}
          value={condition.PassengerName ?? ''}
          onChange={(PassengerName) => edit({ PassengerName })}
        />
        <InputItem label="下单人" value={condition.BookerName ?? ''} onChange={(BookerName) => edit({ BookerName })} />
        <PickerItem
          label="产品类型"
          range={products.filter(({ isRare }) => allProducts || !isRare)}
          value={condition.ProductCategoryID}
          onChange={({ value, label }) => edit({ ProductCategoryID: value, ProductCategoryName: label })}
        />
        <DateRange
          label="开始时间"
          value={[condition.StartDate.slice(0, 10)]}
          onChange={([day = '']) => edit({ StartDate: startOfDay(day) })}
        />
        <DateRange
          label="结束时间"
          value={[condition.EndDate.slice(0, 10)]}
          onChange={([day = '']) => edit({ EndDate: endOfDay(day) })}
        />
        {withPayment && (
          <PickerItem
            label="支付类型"
            range={payments}
            value={condition.PaymentMethodID ?? null}
            onChange={({ value }) => edit({ PaymentMethodID: value })}
          />
        )}
      </div>
    </FloatLayout>
  )
}
