/*
 * Draws the refund rules for train tickets; the fee tiers appear twice, as a sentence and as a
 * table, from two separate constants that must be changed together.
 */
import { RuleTable, refundFees, refundTiers, SpringHint } from './RuleTable'

export const RefundRules = () => (
  <>
    <h2>退票说明</h2>
    <SpringHint />
    <ol>
      <li>
        在<b>车票载明的日期、车次开车时间之前</b>可以退票，收取退票费，票款按原支付方式退回。
      </li>
      <li>
        退票费报销凭证可在<b>180天之内</b>，凭购票时使用的有效身份证件到车站售票窗口领取。
      </li>
      <li>
        用现金购买或已领取报销凭证的车票，在网上退票后，须持有效身份证件到车站窗口办理退款；
        <b>已领取的报销凭证须一并交回，不能交回或凭证无法识别、不完整的，不予退票。</b>
      </li>
      <li>开车后改签的车票、用积分兑换的车票，不予退票。</li>
      <li>退票费标准：{refundTiers}</li>
    </ol>
    <RuleTable head={['申请退票距发车时间', '退票费']} rows={refundFees} />
  </>
)
