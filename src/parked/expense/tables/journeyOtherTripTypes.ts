/** Other ways to travel on a journey. */
export const journeyOtherTripTypes = [
  { name: '轮船', value: 'Ship' },
  { name: '汽车', value: 'Car' },
  { name: '叫车', value: 'CarRental' },
  { name: '其他', value: 'Other' },
]
