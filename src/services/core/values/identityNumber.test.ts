import { expect, test } from 'vitest'
import { checkIdNo, getBirthdayFromIdCard, getCardNoStatus } from './identityNumber'

test.each([
  ['11010519491231002X', true],
  ['11010519491231002x', true],
  ['11010519491231012X', false],
  ['110105491231002', true],
  ['11010519491231002', false],
  ['110105194913310020', false],
  ['110105491200002', false],
  ['', false],
])('identity number "%s": %s', (text, isValid) => {
  expect(checkIdNo(text)).toBe(isValid)
})

test.each([
  ['11010519491231002X', '1949-12-31'],
  ['110105491231002', '1949-12-31'],
  ['1101054912', ''],
  ['11010519490231002X', ''],
  ['Abcdefghijklmnopqr', ''],
  [undefined, ''],
])('the birthday in "%s" is "%s"', (text, birthday) => {
  expect(getBirthdayFromIdCard(text)).toBe(birthday)
})

test.each([
  [{ ProofType: 'ID', Number: '1' }, false],
  [{ ProofType: 'PP', Number: '1' }, true],
  [{ Name: 'ID', Value: '1' }, false],
  [{ Name: 'PP', Value: '1' }, true],
])('certificate %o: %s', (certificate, isValid) => {
  expect(getCardNoStatus(certificate)).toBe(isValid)
})
