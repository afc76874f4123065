/*
 * Lists the insurances of a trip abroad as rows to tick, with the prices for adults and children.
 * It draws straight from `insurance.products`, so there is no "无保障" row: wanting none means
 * leaving all unticked. A tap changes the shared `Insurance` object, which makes the observer draw
 * again, and then informs the parent.
 */
import { observer } from 'mobx-react-lite'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import type { Insurance } from './Insurance'
import styles from './InsuranceItem.module.css'

interface InsuranceItemProps {
  isEditing?: boolean
  insurance: Insurance
  /** Something was ticked. */
  onChange: () => void
}

/** The insurances of a trip abroad. */
export const InsuranceItem = observer(({ isEditing, insurance, onChange }: InsuranceItemProps) => (
  <Card rows>
    <p className={styles.hint}>选一份保障，换一份安心</p>
    {insurance.products.map((product) => (
      <CheckItem
        key={product.ProductCode + product.PlanCode}
        transparent
        checked={product.checked}
        isEditing={isEditing}
        onChange={() => {
          // `alone` is left out, so the other ticks stay and several insurances can be chosen
          // together. The tick comes before `onChange`, which may read the new choice.
          insurance.tick(product)
          onChange()
        }}
      >
        <div className={styles.product}>
          <span>
            {product.ProductName}
            {product.ProductDescribe && (
              <DescribePopup title="保障详情" content={product.ProductDescribe} className={styles.mark} />
            )}
          </span>
          <span className={styles.prices}>
            <span>
              成人：
              <Price size="text" value={product.Premium} unit="/人/段" />
            </span>
            <span>
              儿童：
              <Price size="text" value={product.ChildPremium} unit="/人/段" />
            </span>
          </span>
        </div>
      </CheckItem>
    ))}
  </Card>
))
