const names =
  '订单提交成功 待审批 待付款 线下支付 待出票 审批通过 审批拒绝 支付失败 支付成功 转人工出票 已出票 申请取消 申请退改签 已取消 订座失败 提交预订 改签中 改签完成 退款中 退款完成 待订座 座位后补 座位确认 报价待确认 报价已确认 出票中 已付订金 已付款 已完成 保险待提交 保险已提交 申请理赔 理赔完成 客户资料待提交 客户资料已提交 已送签 签证通过 签证拒签 配送中 配送完成 报价确认失败 租车已提交 租车待提交 草拟中 取消中 审批中 留用票 改签失败 退票失败 退票成功 退票中 员工代扣 订座中 出票待确认 出票确认 退保成功 待客户支付 已收证 资料审核 已回寄 已出签 退款失败 二次确认'.split(
    ' ',
  )

/** What the backend calls the status of an order, an order line or a ticket. */
export const statusName = (status: number): string => names[status - 1] ?? ''

/** Nothing more will happen to such a line by itself. */
const ended = new Set([7, 11, 14, 15, 18, 20, 29, 31, 47, 48, 49, 50, 56])
export const hasEnded = (status: number): boolean => ended.has(status)

/** Nothing came of it. */
const failed = new Set([7, 14, 15, 48, 49])
export const hasFailed = (status: number): boolean => failed.has(status)

/** A booked thing that can be used, changed or refunded. */
export const isIssued = (status: number): boolean => status === 11 || status === 29 || status === 47

/** The queries of the lists name groups. */
const groups: Record<number, number[]> = {
  2: [2, 46],
  3: [3, 57],
  11: [11, 18, 20, 29, 47, 50],
  29: [11, 18, 20, 29, 47, 50],
}
export const statusGroup = (status: number): number[] => groups[status] ?? [status]
