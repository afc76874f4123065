import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { BoughtInsurance } from './BoughtInsurance'
import { Insurance } from './Insurance'
import styles from './InsuranceItem.module.css'
import type { InsuranceChoice, InsuranceProduct } from './insuranceLines'

interface InsuranceItemProps {
  isEditing?: boolean
  param: FlightSearchCondition
  selectedFlights: readonly FlightSelection[]
  /** What the booking holds now. */
  productInsure?: readonly InsuranceChoice[] | null
  /** The whole new choice; an empty list when the user wants none. */
  onChange?: (choice: InsuranceChoice[]) => void
}

/** The insurances of a trip abroad; nothing while there are none. */
export const InsuranceItem = observer(
  ({ isEditing, param, selectedFlights, productInsure, onChange }: InsuranceItemProps) => {
    const [insurance] = useState(() => new Insurance({ selectedFlights, param }))
    useEffect(() => void insurance.getProducts(productInsure), [insurance])

    function tick(product: InsuranceProduct): void {
      insurance.tick(product)
      onChange?.(insurance.getInsuranceResult())
    }

    if (insurance.products.length === 0) return <BoughtInsurance choice={productInsure} />
    return (
      <Card rows>
        <p className={styles.hint}>选一份保障，换一份安心</p>
        {insurance.products.map((product) => (
          <CheckItem
            key={product.ProductCode + product.PlanCode}
            transparent
            checked={product.checked}
            isEditing={isEditing}
            onChange={() => tick(product)}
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
    )
  },
)
