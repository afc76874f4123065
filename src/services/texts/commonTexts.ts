/** Words that many screens share: classes, stars, policy and approval results. */
export const commonTexts = {
  economyClass: '经济舱',
  businessClass: '商务舱',
  highEeconomyClass: '高端经济舱',
  firstClass: '头等舱',
  day: '天',
  oneStar: '一星级',
  twoStar: '二星级',
  threeStar: '三星级',
  fourStar: '四星级',
  fiveStar: '五星级',
  noBusinessTripPolicy: '无差旅政策',
  approvalPassed: '审批已通过',
  approvalRefused: '审批已拒绝',
  approvalClosed: '此审批已被关闭',
  shutDown: '关闭',
}
