/** Train seats as the expense system codes them. */
export const seatTypes = [
  { name: '商务座', value: 'SWZ' },
  { name: '特等座', value: 'TDZ' },
  { name: '一等座', value: 'RZ1' },
  { name: '二等座', value: 'RZ2' },
  { name: '软卧', value: 'RWX' },
  { name: '高级软卧', value: 'GWX' },
  { name: '硬卧', value: 'YWZ' },
  { name: '硬座', value: 'YZ' },
  { name: '无座', value: 'WZ' },
]
