/*
 * Replays taps on a small filter group and checks which labels end up ticked.
 */
import { expect, test } from 'vitest'
import { type ApproveFilterGroup, toggleItem } from './approveFilterGroups'

const list = [{ label: 'all', checked: true }, ...['a', 'b'].map((label) => ({ label, value: label }))]

test.each([
  ['a', 'a'],
  ['a a', 'all'],
  ['a b', 'a b'],
  ['a b all', 'all'],
])('taps on %s leave %s ticked', (taps, ticked) => {
  let group: ApproveFilterGroup = { name: '', list }
  // Each tap is looked up in the current group, because `toggleItem` compares items by identity
  // and returns fresh ones.
  for (const tap of taps.split(' '))
    group = toggleItem(group, group.list.find(({ label }) => label === tap) ?? { label: '' })
  expect(group.list.flatMap(({ label, checked }) => (checked ? label : [])).join(' ')).toBe(ticked)
})
