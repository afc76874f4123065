/*
 * Feeds each masking function short and ordinary texts, to fix where the stars begin.
 */
import { expect, test } from 'vitest'
import { getJmCard, maskMiddleFourChars, proofsNrToHide, sensitiveInfoToHide } from './mask'

// With 5 characters the stars start at floor(1 / 2) = 0, with 10 at 3; "E12" leaves no character
// to hide.
test.each([
  [maskMiddleFourChars, 'abcd', '****'],
  [maskMiddleFourChars, 'abcde', '****e'],
  [maskMiddleFourChars, 'abcdefghij', 'abc****hij'],
  [maskMiddleFourChars, '13800000001', '138****0001'],
  [sensitiveInfoToHide, '13800000001', '138****0001'],
  [sensitiveInfoToHide, '', ''],
  [getJmCard, '110101199003071233', '11010********1233'],
  [proofsNrToHide, 'E12345678', 'E******78'],
  [proofsNrToHide, 'E12', 'E12'],
  [proofsNrToHide, '7', '7'],
])('%o turns %s into %s', (mask, text, shown) => {
  expect(mask(text)).toBe(shown)
})
