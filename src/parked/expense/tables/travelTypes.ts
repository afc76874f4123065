/** What can be booked for a journey, with its glyph in the icon font and its colour. */
export const travelTypes = [
  { name: '机票', code: 'Air', icon: '0xe67b', color: '#1484F2' },
  { name: '酒店', code: 'Hotel', icon: '0xe682', color: '#38B50D' },
  { name: '火车票', code: 'Train', icon: '0xe681', color: '#EDA230' },
]
