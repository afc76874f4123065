/** How an invoice came into the expense records. */
export const invoiceSourceTypes = [
  { name: '扫二维码', value: 'QRCode' },
  { name: '手录', value: 'Manual' },
  { name: '拍照识别', value: 'Photograph' },
  { name: 'PDF文件导入', value: 'PDF' },
  { name: '微信导入', value: 'Wechat' },
  { name: '支付宝导入', value: 'Alipay' },
]
