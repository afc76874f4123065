import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { EmployeeRecord, PassengerForm, PassengerRecord } from '~/services/methods/company'
import { getDefaultProof } from '~/services/travellers/tripCertificate'
import { editedEmployee } from './editedEmployee'
import { editedPassenger } from './editedPassenger'
import type { TravellingEmployee, TravellingPassenger } from './records'
import { TravellerEdit } from './TravellerEdit'

const getUserInfo = () => ({ Account: 'U1' }) as AccountRecord
const passengers = {
  readPassenger: async () => answered(passenger),
  findPassenger: vi.fn(async () => answered<PassengerRecord | undefined>(undefined)),
  addPassenger: vi.fn(async (_: PassengerForm) => answered({ PassengerCode: 'T9' })),
  updatePassenger: vi.fn(async (_: PassengerForm) => answered(null)),
  getUserInfo,
}

test('a child who is entered is kept as a child, with the birthday and sex in the identity number', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 6), toFake: ['Date'] })
  const model = new TravellerEdit(editedPassenger(undefined, passengers), getDefaultProof(0))
  // The name in Latin letters was begun for a passport, and refused.
  model.change({ name: '王小雨', phone: '13812345678', lastNameEn: '王', firstNameEn: 'XIAOYU' })
  expect(model.draft.sex).toBeUndefined()
  model.setNumber('11010520200310002')
  expect(model.draft.birthday).toBe('')
  model.setNumber('110105202003100028')
  expect(model.draft.birthday).toBe('2020-03-10')
  model.setNumber('110105202002310028')
  expect(model.draft.birthday).toBe('2020-03-10')
  const saved = await model.save()
  expect(passengers.addPassenger.mock.calls[0]?.[0]).toMatchObject({
    AccountCode: 'U1',
    Name: '王小雨',
    LastNameEn: '',
    FirstNameEn: 'XIAOYU',
    Birthday: '2020-03-10',
    Sex: 0,
    PassengerAgeSection: 'CHD',
    Contacts: [{ AnntType: 'PHONE', Annt: '13812345678', CountryAreaCode: '86' }],
    Credentials: [{ ProofType: 'ID', Number: '110105202002310028', EndDate: null }],
  })
  expect(saved).toMatchObject({ PersonCode: 'T9', FullName: '王小雨', defaultCertificate: { ProofType: 'ID' } })
})

const passenger: TravellingPassenger = {
  PersonCode: 'T1',
  AccountCode: 'U1',
  FullName: '方以宁',
  Sex: 1,
  BirthDay: '1988-01-10T00:00:00',
  Contacts: [
    { AnntType: 'Email', Annt: 'fang@danchuan.example' },
    { AnntType: 'phone', Annt: '13800000000' },
  ],
  Credentials: [{ ProofID: '7', ProofType: 'ID', Number: '440301198801100222' }],
}

test('a document of another type joins the others; a number half typed before stays out of the record', async () => {
  const [identityCard = {}] = passenger.Credentials ?? []
  const model = new TravellerEdit(editedPassenger(passenger, passengers), identityCard)
  model.setNumber('4403')
  model.chooseDocument(getDefaultProof(1))
  model.setNumber('E1')
  model.setEndDate('2030-01-01')
  model.chooseDocument(identityCard)
  expect(model.document.number).toBe('4403')
  model.chooseDocument(getDefaultProof(1))
  model.change({ phone: '15811112222' })
  const saved = await model.save()
  expect(saved?.Credentials).toMatchObject([
    { ProofID: '7', Number: '440301198801100222' },
    { ProofType: 'PP', Number: 'E1', EndDate: '2030-01-01' },
  ])
  expect((saved?.Contacts ?? []).map(({ Annt }) => Annt)).toEqual(['fang@danchuan.example', '15811112222'])
  expect(passengers.updatePassenger.mock.calls[0]?.[0]).toMatchObject({ PassengerCode: 'T1', BirthDay: '1988-01-10' })
})

const employee: TravellingEmployee = {
  PersonCode: 'P1',
  PersonName: '陈思远',
  Sex: 1,
  CompanyCode: 'C1',
  DepartmentCode: 'D1',
  DepartmentName: '',
  AccountCode: 'U7',
  RoleID: 3,
  Proofs: [{ Name: 'ID', Value: '310104199001012719' }],
  Annts: [],
  defaultCertificate: { Name: 'ID', Value: '310104199001012719' },
}
const readEmployee = async () => answered<EmployeeRecord>(employee)

test.each([
  [0, 'Female'],
  [1, 'Male'],
])('an employee of sex %i is written as %s and comes back as it was read', async (sex, written) => {
  const updateClientManInfo = vi.fn(async (_: { ClientMan: object }) => answered(null))
  const model = new TravellerEdit(
    editedEmployee(employee, { readEmployee, updateClientManInfo, getUserInfo }),
    getDefaultProof(1),
  )
  model.change({ sex, lastNameEn: 'CHEN', firstNameEn: 'SIYUAN' })
  model.setNumber('E1')
  const saved = await model.save()
  expect(saved).toMatchObject({ Sex: sex, defaultCertificate: { Name: 'PP', Value: 'E1' } })
  const [asked] = updateClientManInfo.mock.calls[0] ?? []
  expect(asked).toMatchObject({
    Person: 'P1',
    Account: 'U7',
    RoleID: [3],
    ClientMan: { Sex: written, OperateID: 'U1' },
  })
  expect(asked?.ClientMan).not.toHaveProperty('defaultCertificate')
})

test('a refusal is told in a dialog and leaves the form as it was', async () => {
  const updateClientManInfo = async () => refused('您没有修改该员工的权限')
  const model = new TravellerEdit(
    editedEmployee(employee, { readEmployee, updateClientManInfo, getUserInfo }),
    getDefaultProof(1),
  )
  model.setNumber('E1')
  expect(await model.save()).toBeUndefined()
  expect(document.querySelector('dialog')?.textContent).toContain('您没有修改该员工的权限')
  expect(model.document.number).toBe('E1')
})

test.each<[string, [number?: string, endDate?: string][], string]>([
  ['dropped with another number', [['E2']], ''],
  ['back with the old number', [['E'], ['E1']], '2026-07-01'],
  ['kept where it was entered before the number', [[undefined, '2036-07-01'], ['E2']], '2036-07-01'],
  ['kept where it was entered between two digits', [['E'], [undefined, '2026-07-01'], ['E2']], '2026-07-01'],
])('the last day of a document is %s', (_, steps, endDate) => {
  const passport = { Name: 'PP', Value: 'E1 ', EndDate: '2026-07-01T00:00:00' }
  const edited = editedEmployee(
    { ...employee, Proofs: [passport] },
    { readEmployee, updateClientManInfo: vi.fn(), getUserInfo },
  )
  const model = new TravellerEdit(edited, passport)
  for (const [number, day] of steps) {
    if (number) model.setNumber(number)
    if (day) model.setEndDate(day)
  }
  expect(model.document.endDate).toBe(endDate)
})

test('an employee whose record names neither sex nor birthday is not saved with ones that nobody has chosen', async () => {
  const updateClientManInfo = vi.fn(async () => answered(null))
  const tell = vi.fn()
  const invited = { ...employee, Sex: null as never, Birthday: '1900-01-01T00:00:00' }
  const edited = editedEmployee(invited, { readEmployee, updateClientManInfo, getUserInfo })
  expect(edited.draft.birthday).toBe('')
  expect(await new TravellerEdit(edited, getDefaultProof(1), undefined, tell).save()).toBeUndefined()
  expect(tell).toHaveBeenCalledWith('请选择性别')
  expect(updateClientManInfo).not.toHaveBeenCalled()
})

const company = {
  PersonName: '陈思源',
  RoleID: 5,
  ApproveID: 8,
  PolicyID: 9,
  Proofs: [
    { Name: 'ID', Value: '310104199001012719', EndDate: '' },
    { Name: '12', Value: 'T7', EndDate: '' },
  ],
  Annts: [{ Name: null as never, Value: '400' }],
}

test('a corrected employee keeps what the company has changed since the booking began', async () => {
  const updateClientManInfo = vi.fn(async (_: object) => answered(null))
  const use = { readEmployee: async () => answered({ ...employee, ...company }), updateClientManInfo, getUserInfo }
  const model = new TravellerEdit(editedEmployee(employee, use), employee.defaultCertificate ?? {})
  model.change({ phone: '13812345678' })
  expect(await model.save()).toMatchObject({ PersonName: '陈思源', PolicyID: 9 })
  expect(updateClientManInfo.mock.calls).toMatchObject([
    [
      {
        RoleID: [5],
        ApproveID: 8,
        ClientMan: {
          Name: '陈思源',
          PolicyID: 9,
          Proofs: company.Proofs.map((proof) => ({ ...proof, EndDate: null })),
          Annts: [...company.Annts, { Name: 'PHONE', Value: '13812345678' }],
          Milescards: [{ Name: null, Value: null, Issuer: null }],
        },
      },
    ],
  ])
})

test.each([
  ['arrived', '13812345678', true],
  ['did not arrive', '13900000000', false],
])('where the answer is lost, the record tells that the correction %s', async (_, Value, isSaved) => {
  const now = { ...employee, Annts: [{ Name: 'PHONE', Value }] }
  const use = { readEmployee: async () => answered(now), updateClientManInfo: async () => unreachable, getUserInfo }
  const model = new TravellerEdit(editedEmployee(employee, use), employee.defaultCertificate ?? {}, undefined, vi.fn())
  model.change({ phone: '13812345678' })
  expect((await model.save()) !== undefined).toBe(isSaved)
})

test('an outside traveller whose adding stayed without an answer is found, not added twice', async () => {
  const addPassenger = vi.fn(async () => unreachable)
  const model = new TravellerEdit(editedPassenger(undefined, { ...passengers, addPassenger }), {}, undefined, vi.fn())
  model.change({ name: '方以宁', sex: 1 })
  expect(await model.save()).toBeUndefined()
  passengers.findPassenger.mockResolvedValue(answered(passenger))
  expect(await model.save()).toMatchObject({ PersonCode: 'T1', FullName: '方以宁' })
  expect(addPassenger).toHaveBeenCalledTimes(1)
})
