/*
 * Runs the identity number functions over tables of valid, malformed and empty texts.
 */
import { expect, test } from 'vitest'
import { checkIdNo, getBirthdayFromIdCard, getCardNoStatus, getSexFromIdCard } from './identityNumber'

// The first number's weighted digits add up to 167, and 167 % 11 is 2, which selects X; the third
// adds up to 171, which selects 6, so its X fails.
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

// Neither function looks at the check character: 110105194912310030 would need an 8 at its end,
// yet its birthday and sex are read.
test.each([
  ['11010519491231002X', '1949-12-31', 0],
  ['110105194912310030', '1949-12-31', 1],
  ['110105491231002', '1949-12-31', undefined],
  ['1101054912', '', undefined],
  ['11010519490231002X', '', undefined],
  ['Abcdefghijklmnopqr', '', undefined],
  ['', '', undefined],
])('"%s" tells the birthday "%s" and the sex %s', (text, birthday, sex) => {
  expect([getBirthdayFromIdCard(text), getSexFromIdCard(text)]).toEqual([birthday, sex])
})

test.each([
  [{ ProofType: 'ID', Number: '1' }, false],
  [{ ProofType: 'PP', Number: '1' }, true],
  [{ Name: 'ID', Value: '1' }, false],
  [{ Name: 'PP', Value: '1' }, true],
])('certificate %o: %s', (certificate, isValid) => {
  expect(getCardNoStatus(certificate)).toBe(isValid)
})
