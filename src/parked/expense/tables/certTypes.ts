/** Certificates of a private receiver of money. */
export const certTypes = [
  { code: 'ID', name: '身份证' },
  { code: 'PP', name: '护照' },
  { code: '10', name: '军官证' },
  { code: '11', name: '回乡证' },
  { code: '12', name: '台胞证' },
  { code: '13', name: '港澳通行证' },
  { code: '14', name: '户口本' },
  { code: '15', name: '出生证明' },
  { code: '16', name: '士官证' },
  { code: 'NI', name: '其他证件' },
]
