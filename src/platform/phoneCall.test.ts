/*
 * Compares the whole call list of a spied `location.assign`, so the empty list for text without
 * digits shows that nothing was dialled.
 */
import { expect, test, vi } from 'vitest'
import { makePhoneCall } from './phoneCall'

test.each<[string | number, string[][]]>([
  ['+86 138-0000-0002', [['tel:+8613800000002']]],
  ['*21*138#;ext=1', [['tel:211381']]],
  ['未登记', []],
  [13800000002, [['tel:13800000002']]],
])('of %s only the number reaches the dialler', (number, dialled) => {
  const assign = vi.spyOn(location, 'assign').mockReturnValue().mockClear()
  makePhoneCall(number)
  expect(assign.mock.calls).toEqual(dialled)
})
