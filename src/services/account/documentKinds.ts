/** The documents that users may enter for themselves. */
export const documentKinds = [
  { value: 'PP', label: '护照' },
  { value: 'ID', label: '身份证' },
  { value: '10', label: '军人证' },
  { value: '11', label: '回乡证' },
  { value: '12', label: '台胞证' },
  { value: '13', label: '港澳通行证' },
  { value: 'NI', label: '其他证件' },
] as const

/** The permits to enter Taiwan, and the mainland from there; the same for Hong Kong and Macao. */
export const taiwanPermits = ['58', '12']
export const hongKongAndMacaoPermits = ['13', '11']

/** Documents entered elsewhere may have further codes. */
export const documentKindOf = (code: string) => documentKinds.find(({ value }) => value === code) ?? documentKinds[6]
