import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { cancelText } from '~/services/hotels/rateTexts'
import type { HotelRate } from '~/services/methods/hotels'
import styles from './CancelRule.module.css'

/** Whether a room can be cancelled; a tap tells the whole rule. Nothing for a rate without one. */
export const CancelRule = ({ rate }: { rate: HotelRate }) =>
  cancelText(rate) && (
    <DescribePopup
      title="取消规则"
      className={classes(styles.rule, rate.CancelPolicy?.Cancelable && styles.free)}
      content={rate.CancelPolicy?.PolicyDetails?.join('\n')}
      renderContent={
        <>
          {cancelText(rate)} <Iconfont icon="info" />
        </>
      }
    />
  )
