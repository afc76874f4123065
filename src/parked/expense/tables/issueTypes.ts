/** Ways to receive money; a private receiver has the first three. */
export const issueTypes = [
  { name: '银行账户', value: 'Bank' },
  { name: '支付宝', value: 'Alipay' },
  { name: '现金', value: 'Cash' },
  { name: '其他', value: 'Other' },
]
