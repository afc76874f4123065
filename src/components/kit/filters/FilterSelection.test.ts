/*
 * Checks the draft choice behind the filter popup without drawing anything. One selection goes
 * through ticking, unticking, lifting a limit and clearing, so each expectation builds on the
 * steps before it.
 */
import { expect, test } from 'vitest'
import { type FilterGroup, FilterSelection } from './FilterSelection'

const option = (label: string) => ({ label, value: label })
const groups: FilterGroup<'leave' | 'arrive' | 'airline'>[] = [
  {
    label: '起抵时间',
    sets: [
      { key: 'leave', label: '出发时间', options: [option('上午'), option('下午')] },
      { key: 'arrive', label: '抵达时间', options: [option('上午'), option('下午')] },
    ],
  },
  { label: '航空公司', sets: [{ key: 'airline', options: [option('国航')] }] },
]

test('a set is unlimited exactly while none of its options is chosen, and the list keeps its own choice', () => {
  const confirmed = { leave: ['上午'] }
  const selection = new FilterSelection(groups, confirmed)
  const texts = () => selection.selected.map(({ text }) => text)
  selection.toggle('airline', '国航')
  selection.toggle('arrive', '上午')
  selection.toggle('arrive', '下午')
  // The order is that of the groups, not of the taps: 国航 was ticked before both arrivals and still
  // comes last. It has no prefix because its group has a single set.
  expect(texts()).toEqual(['出发：上午', '抵达：上午', '抵达：下午', '国航'])
  selection.toggle('leave', '上午')
  selection.unlimit('arrive')
  selection.unlimit('arrive')
  expect([texts(), selection.isUnlimited('leave'), selection.isUnlimited('airline')]).toEqual([['国航'], true, false])
  selection.clear()
  expect([texts(), confirmed]).toEqual([[], { leave: ['上午'] }])
})
