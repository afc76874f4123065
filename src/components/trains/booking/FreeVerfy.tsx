/*
 * Shows a card with a fee and a link to the rules that go with it. The card depends on two facts
 * of the chosen train: the way of buying in `items.flag`, and that no change is under way. If
 * either fails, the expression is `false` and React draws nothing.
 */
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Opener } from '~/components/kit/popups/Opener'
import { showNotice } from '~/platform/dialog'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { getOtherFee, ticketCount } from '~/services/trains/booking/trainPrices'
import { globalData } from '~/services/trains/globalData'
import styles from './options.module.css'

const ways = [
  '如需退改签，有以下两种方式：',
  '1.可以直接在Sorvik差旅系统订单详情页面操作退票改签；',
  '2.可以联系客服退票改签。',
]

/**
 * The lines of `ways` become one text, split by line breaks. `void` drops the result, since
 * nothing waits for the notice to close.
 */
const explain = () => void showNotice(ways.join('\n'), { title: '免核验购票退改须知', confirmText: '知道了' })

/** What it costs to buy without the railway's check of identity; nothing for other ways of buying. */
export const FreeVerfy = ({ filter }: { filter: ChosenTrain }) =>
  filter.items.flag === globalData.ticketTypesEnums.EXEMPTVERIFIBUY &&
  !filter.isChange && (
    <Card>
      <h2 className={styles.title}>免核验购票</h2>
      <div className={styles.line}>
        <Opener className={styles.link} onOpen={explain}>
          退改须知
        </Opener>
        <Price size="medium" value={getOtherFee(filter)} unit={`X${ticketCount(filter)}`} />
      </div>
    </Card>
  )
