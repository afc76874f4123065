/** Who can sign in. All share one password and one code sent by message. */
export const password = 'Demo1234'
export const securityCode = '246810'

export const accounts: [phone: string, who: string][] = [
  ['13800000001', '员工，两家公司，有差标，要审批'],
  ['13800000002', '他的第一级审批人'],
  ['13800000008', '他的第二级审批人'],
  ['13800000003', '为同事和外部人员预订，可月结'],
  ['13800000004', '只有因私出行'],
  ['13800000005', '只能凭已批准的出差申请预订'],
  ['13800000010', '他的第一级审批人'],
  ['13800000009', '他的第二级审批人'],
]
