/** Types of identity documents, and the product categories that take them: 8 and 9 are domestic and foreign flights. */
export const certificateTypes = [
  { code: 'ID', name: '身份证', categories: [8, 3, 2] },
  { code: 'PP', name: '护照', categories: [8, 9, 3, 2] },
  { code: 'IP', name: '电子护照', categories: [8, 9] },
  { code: '10', name: '军人证', categories: [8] },
  { code: '11', name: '回乡证', categories: [8, 9, 3] },
  { code: '12', name: '台胞证', categories: [8, 9, 3] },
  { code: '58', name: '台湾通行证', categories: [9] },
  { code: 'G', name: '海员证', categories: [3] },
  { code: 'F', name: '外国人永久居留证', categories: [8, 3] },
  { code: '13', name: '港澳通行证', categories: [9, 3] },
  { code: '14', name: '户口本', categories: [8] },
  { code: '15', name: '出生证明', categories: [8] },
  { code: 'NI', name: '其他证件', categories: [8, 9] },
]
