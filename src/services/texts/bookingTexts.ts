/** What booking pages say beside their forms. */
export const bookingTexts = {
  booking_order: '订单',
  booking_the_order_is_subject_to_approval_and_has_been_sent_to_the_appropriate_approver_for_approval:
    '该订单需要审批，已经发送给对应的审批人审批',
  booking_you_are_working_for_a_reservation_please_wait: '正在努力为你订座中，请稍等',
  booking_lacks_approvers: '该订单需要审批，但审批人可能未收到，请联系贵公司的差旅管理员',
  booking_approver_failed: '客公司的审批人获取失败，请检查网络后重试',
}
