import { expect, test } from 'vitest'
import { checkCertificate, getDefaultCertificate } from './tripCertificate'

const types = (...codes: string[]) => codes.map((TypeCode) => ({ TypeCode, Name: TypeCode }))
/** Documents with these codes; one whose code ends in "?" has no number. */
const proofs = (...codes: string[]) =>
  codes.map((code) => ({ Name: code.replace('?', ''), Value: code.endsWith('?') ? null : '1' }))

test.each<[string, number, string[], string[], string | undefined]>([
  ['the identity card at home', 0, ['10', 'PP', 'ID'], ['ID', '10'], 'ID'],
  ['the passport abroad', 1, ['ID', '13', 'PP'], ['ID', '13', 'PP'], 'PP'],
  ['another where the usual one is refused', 0, ['ID', '10'], ['PP', '10'], '10'],
  ['the first, to show what is wrong, where all are refused', 1, ['ID', '10'], ['PP'], 'ID'],
  ['another where the usual one has no number', 0, ['ID?', 'PP'], ['ID', 'PP'], 'PP'],
  ['nothing without documents', 0, [], ['ID'], undefined],
])('somebody travels on %s', (_, ticketType, own, accepted, chosen) => {
  expect(getDefaultCertificate(proofs(...own), ticketType, types(...accepted))?.Name).toBe(chosen)
})

const english = '英文姓或名不能为空，请补充'
const missing = '证件不能为空，请补充'
const unfit = '没有符合行程的证件信息，请添加'

test.each<[string | undefined, string[], string[] | undefined, string[]]>([
  ['ID', ['', ''], ['ID'], []],
  ['10', ['', ''], ['10'], []],
  ['PP', ['CHEN', ''], ['PP'], [english]],
  ['ID', ['CHEN', 'SIYUAN'], ['PP'], [unfit]],
  [undefined, ['CHEN', 'SIYUAN'], ['PP'], [missing, unfit]],
  [undefined, [], undefined, []],
])('a document %s of %j, where %j are accepted', (type, names, accepted, faults) => {
  const certificate = type ? { ProofType: type } : null
  expect(checkCertificate(certificate, names, accepted && types(...accepted)).faults).toEqual(faults)
})
