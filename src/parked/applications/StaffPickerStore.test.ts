/*
 * Walks one store through opening departments, ticking, searching and going back, against a fake
 * backend that records its calls. The steps build on each other: later expectations need the
 * earlier ticks and the trail, so their order matters.
 */
import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { StaffPickerStore } from './StaffPickerStore'

const department = (DepartmentCode: string, ParentDepartmentCode: string) => ({
  DepartmentCode,
  ParentDepartmentCode,
  NameCn: DepartmentCode,
})
const person = (PersonCode: string, PolicyID: number) => ({ PersonCode, PersonName: PersonCode, PolicyID })

test('colleagues are found by department and by name, ticked once, and travel under one policy', async () => {
  signedIn()
  // D1 is the top department and D2 lies below it. D2 holds P2 under policy 2; any other employee
  // question, the name search included, finds P1 and P3 under policy 1.
  const calls = backend(({ method, param }) => {
    const Deparments = [department('D1', ''), department('D2', 'D1')]
    const EmployeeInfos = param.DepartmentCode === 'D2' ? [person('P2', 2)] : [person('P1', 1), person('P3', 1)]
    return { body: { Code: 0, Result: method.endsWith('DeparmentGetList') ? { Deparments } : { EmployeeInfos } } }
  })
  const store = new StaffPickerStore()
  const { people } = store
  const shown = () => [
    ...store.subDepartments.map(({ NameCn }) => NameCn),
    ...people.rows.map((each) => each.PersonName),
  ]
  const tick = (index: number) => {
    const row = people.rows[index]
    if (row) people.toggle(row)
  }
  store.load()
  await vi.waitFor(() => expect(shown()).toEqual(['D1']))
  if (store.subDepartments[0]) store.open(store.subDepartments[0])
  await vi.waitFor(() => expect(shown()).toEqual(['D2', 'P1', 'P3']))
  tick(0)

  people.type('P')
  await vi.waitFor(() => expect(people.source.state).toBe('ready'))
  // P1 was ticked in D1 and is still ticked among the search results, because ticks go by
  // PersonCode.
  expect(people.rows.map((row) => people.isChosen(row))).toEqual([true, false])
  tick(1)
  expect(people.chosen.map(({ PersonCode }) => PersonCode)).toEqual(['P1', 'P3'])

  people.type('')
  if (store.subDepartments[0]) store.open(store.subDepartments[0])
  await vi.waitFor(() => expect(shown()).toEqual(['P2']))
  // P1 was ticked first and has policy 1, so P2 with policy 2 is refused.
  expect(people.rows.map(store.canCheck)).toEqual([false])

  const before = calls.length
  store.goBack(1)
  await vi.waitFor(() => expect(shown()).toEqual(['D2', 'P1', 'P3']))
  // D1's employees were read before, so going back asks the backend nothing.
  expect(calls).toHaveLength(before)
})
