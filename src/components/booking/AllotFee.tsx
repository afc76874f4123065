/*
 * Draws the popup in which an order's amount is split, and leaves the arithmetic to a ShareCost
 * model that lives as long as the popup is mounted. Every edit goes to the model, and the observer
 * redraws from it. The caller learns of the lines on confirmation, once the form's checks pass;
 * going back hands over nothing.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { amountText } from '~/services/core/values/money'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'
import styles from './AllotFee.module.css'
import { ShareCost } from './ShareCost'

interface AllotFeeProps {
  /** What is shared, in yuan. */
  totalPrice: number
  /** The lines that the order has so far. */
  PSOCostCenters?: readonly PSOCostCenter[]
  /** The order's own cost centre: the first line begins with it. */
  defaultCost?: Pick<PSOCostCenter, 'CostCenterID' | 'CostCenterInfo'>
  /** Called with the lines, also where their sum is not the amount: the order is checked when it is sent. */
  onConfirm: (lines: PSOCostCenter[]) => void
  /**
   * Closes the popup. It runs on cancelling and also right after onConfirm, so it must not undo
   * what was confirmed.
   */
  onBack: () => void
}

/** Shares the amount of an order among cost centres, by amount or by percentage; drawn while it is open. */
export default observer(function AllotFee(props: AllotFeeProps) {
  const { totalPrice, PSOCostCenters, defaultCost, onConfirm, onBack } = props
  // Built on the first render and then kept, so typed figures survive redraws. Later changes of
  // totalPrice, PSOCostCenters or defaultCost do not reach it until the popup is mounted again.
  const [share] = useState(() => new ShareCost(totalPrice, PSOCostCenters, defaultCost))
  const [form] = useState(() => new Form())
  // Reading both here lets the observer redraw on a change. The sign of left picks the label in
  // the footer: 20 shows as 待分摊 20, -20 as 超出 20.
  const { costInfos, left } = share

  // Builds the props that the amount and percentage inputs share. The form checks the text on
  // display, which is the raw typed text while the field has the focus and the stored figure
  // otherwise.
  function field(line: PSOCostCenter, figure: 'Amount' | 'Percentage') {
    return {
      ...form.getField(share.textOf(line, figure)),
      required: true,
      type: 'digit' as const,
      // Without a text, type starts from the stored number, so a field showing 33.33% turns into
      // 33.33 and can be edited as a number.
      onFocus: () => share.type(line, figure),
      // Text other than digits with at most one dot is ignored by the model, and the field keeps
      // what it had. The line's figures change on blur, when leave rounds the value and works out
      // the other figure.
      onChange: (text: string) => share.type(line, figure, text),
      onBlur: share.leave,
    }
  }

  return (
    <PopupPage
      title="分摊"
      onBack={onBack}
      footer={
        <BottomBar
          start={
            left !== 0 &&
            costInfos.length > 0 && (
              <span>
                {left > 0 ? '待分摊' : '超出'} <Price value={Math.abs(left)} size="text" />
              </span>
            )
          }
        >
          <Button kind="second" onClick={onBack}>
            取消
          </Button>
          <Button
            onClick={() => {
              // The order matters: a failed check keeps the popup open with its entries. After
              // that the caller gets numbered copies of the lines, and then the popup closes.
              if (!form.validateFields()) return
              onConfirm(share.lines)
              onBack()
            }}
          >
            确定
          </Button>
        </BottomBar>
      }
    >
      <Cards>
        <Card>
          <div className={styles.total}>
            <div>
              1条费用
              <p className={styles.amount}>金额 :￥{amountText(totalPrice)}元</p>
            </div>
            <Button kind="row" disabled={costInfos.length === 0} onClick={share.avgAmount}>
              平均分摊
            </Button>
          </div>
        </Card>
        {costInfos.map((line, index) => (
          <Card
            key={index}
            rows
            title={`分摊（${index + 1}）`}
            rightContent={
              <IconButton
                className={styles.delete}
                icon="delete"
                label={`移除分摊${index + 1}`}
                onClick={() => void share.delCostInfo(line)}
              />
            }
          >
            <InputItem
              {...field(line, 'Amount')}
              label="承担金额"
              prefix="CNY"
              suffix="填充余额"
              onClick={() => share.fillAmount(line)}
            />
            <InputItem {...field(line, 'Percentage')} label="承担比例" />
            <CostCenterItem
              {...form.getField(line.CostCenterID)}
              required
              text={line.CostCenterInfo}
              onChange={({ CostID, CostName }) =>
                share.setCostCenter(line, { CostCenterID: CostID, CostCenterInfo: CostName })
              }
            />
          </Card>
        ))}
        <div className={styles.actions}>
          <Button kind="second" disabled={costInfos.length === 0} onClick={() => void share.dellAllCostInfo()}>
            删除全部
          </Button>
          {costInfos.length < 2 && (
            <Button kind="second" onClick={share.addCostInfo}>
              添加分摊
            </Button>
          )}
        </div>
      </Cards>
    </PopupPage>
  )
})
