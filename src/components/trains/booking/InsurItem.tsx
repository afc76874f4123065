/*
 * Offers one insurance product as a row that can be ticked, with its price and a popup of terms.
 * The tick is read from `insurance.IfProductChecked` and no state is kept here, so `onToggle` has
 * to change that record for the tick to move. Without `onToggle` the row is not in its editing
 * state.
 */
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import type { TrainInsurance } from '~/services/methods/company'
import styles from './options.module.css'

const terms =
  '本保险合同的保险责任自被保险人持本合同约定航班班机的有效机票到达机场通过安检检查时开始，至被保险人抵达目的底港走出所乘航班班机的舱门为止。'

interface InsurItemProps {
  /**
   * While this is undefined the whole card is left out, so a caller can pass it on before a
   * product is known.
   */
  insurance: TrainInsurance | undefined
  /** Without it the card only shows the choice. */
  onToggle?: () => void
}

/** The insurance that goes with train tickets. */
export const InsurItem = ({ insurance, onToggle }: InsurItemProps) =>
  insurance ? (
    <Card rows>
      <div>
        <h2 className={styles.slogan}>选一份保障，换一份安心</h2>
        <CheckItem
          transparent
          position="right"
          checked={insurance.IfProductChecked}
          isEditing={Boolean(onToggle)}
          onChange={onToggle}
        >
          <span className={styles.line}>
            <span>
              {insurance.ProductName} <DescribePopup title="保险说明" content={terms} />
              <small className={styles.note}>单次100万，快速赔付</small>
            </span>
            <Price size="medium" value={insurance.ProductPrice} unit="/人/段" />
          </span>
        </CheckItem>
      </div>
    </Card>
  ) : null
