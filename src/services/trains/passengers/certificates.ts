export interface ProofType {
  typeCode: string
  name: string
}

/** The app's certificate types. */
export const proofTypes: readonly ProofType[] = [
  { typeCode: 'ID', name: '身份证' },
  { typeCode: 'PP', name: '护照' },
  { typeCode: 'IP', name: '电子护照' },
  { typeCode: '10', name: '军人证' },
  { typeCode: '11', name: '回乡证' },
  { typeCode: '12', name: '台胞证' },
  { typeCode: '58', name: '台湾通行证' },
  { typeCode: 'G', name: '海员证' },
  { typeCode: 'F', name: '外国人永久居留证' },
  { typeCode: '13', name: '港澳通行证' },
  { typeCode: 'NI', name: '其他证件' },
]

/** The types of documents that the railway accepts, under its own codes. */
export const proofTypes12306: readonly ProofType[] = [
  { typeCode: '1', name: '身份证' },
  { typeCode: '2', name: '护照' },
  { typeCode: '6', name: '港澳通行证' },
  { typeCode: '7', name: '台胞证' },
]

const transformed: Record<string, string> = {
  ID: '1',
  PP: '2',
  13: '6',
  12: '7',
  1: '身份证',
  2: '护照',
  3: '一代身份证',
  4: '国外人民居住证',
  6: '港澳通行证',
  7: '台胞通行证',
}

/** The railway's code for a type of ours, or the name of a railway code. */
export const certTypeTransform = (code: string): string | undefined => transformed[code]

/** The app's type for a railway code. Only these two come back from the railway account. */
export const card12306toQLP = (code: string): string | undefined => ({ 1: 'ID', 2: 'PP' })[code]

/** The name of a type; empty for one that the app does not know. */
export const proofName = (code: string): string => proofTypes.find(({ typeCode }) => typeCode === code)?.name ?? ''
