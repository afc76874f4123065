/** Departure or arrival times that the train list can be narrowed to. */
export const trainFilterTime = [
  { desc: '上午 (06:00-12:00)', value: ['06:00', '12:00'] },
  { desc: '下午 (12:00-18:00)', value: ['12:00', '18:00'] },
  { desc: '夜晚 (18:00-24:00)', value: ['18:00', '24:00'] },
  { desc: '凌晨 (24:00-06:00)', value: ['24:00', '06:00'] },
] as const

/** Kinds of train by the first letter of their numbers; the first stands for all. */
export const trainFilterNumberType: readonly { desc: string; value?: readonly string[] }[] = [
  { desc: '不限' },
  { desc: '高铁 (G,C)', value: ['G', 'C'] },
  { desc: '动车 (D)', value: ['D'] },
  { desc: '普通 (Z,K,T)', value: ['Z', 'K', 'T'] },
  { desc: '其他 (L,Y,S) 等', value: ['L', 'Y', 'S'] },
]
