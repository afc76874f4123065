/** Flight cabins as the expense system names them. */
export const cabinClasses = [
  { name: '头等舱', value: 'F' },
  { name: '公务舱', value: 'C' },
  { name: '高端经济舱', value: 'T' },
  { name: '经济舱', value: 'Y' },
]
