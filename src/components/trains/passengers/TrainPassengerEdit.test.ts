/*
 * Saves through TrainPassengerEdit are run against stores whose writing calls are mocks, so each
 * test can compare what was typed with what would reach the backend. editEmployee covers people
 * from the company's books, while the last two tests build an outside traveller directly. Both
 * kinds use the real conversion and merging code; only the store calls and the toasts are
 * replaced. Every save has to be awaited before the mocks are read.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { EmployeeProof } from '~/services/methods/account'
import type { EmployeeRecord } from '~/services/methods/company'
import { employeeEditStore } from '~/services/trains/passengers/employeeStore'
import { passengerStore } from '~/services/trains/passengers/passengerStore'
import { findPassenger } from '~/services/travellers/travellers'
import { editedTrainEmployee, editedTrainPassenger } from './editedTravellers'
import { TrainPassengerEdit } from './TrainPassengerEdit'

const card = { Name: 'ID', Value: '11010519491231002X', EndDate: '2040-01-01T00:00:00' }
const passport = { Name: 'PP', Value: 'E1234567', EndDate: '2030-06-01T00:00:00' }

/** `now` is what others have changed since the form has opened. */
function editEmployee(fields: Partial<EmployeeRecord>, reply: object = answered(null), now: object = {}) {
  const employee = { PersonCode: 'P1', PersonName: '李雷', Sex: 1, Annts: [{ Name: 'PHONE', Value: '138' }], ...fields }
  const known = { Proofs: [], ...employee } as unknown as EmployeeRecord & { Proofs: EmployeeProof[] }
  const update_man_info = vi.fn().mockResolvedValue(reply)
  const say = vi.fn()
  // The form opens with `known`, but the save reads the record again and gets `known` overlaid
  // with `now`. This is how a change made elsewhere in the meantime is imitated.
  const store = { ...employeeEditStore, get_employee: async () => answered({ ...known, ...now }), update_man_info }
  const person = editedTrainEmployee(known, store)
  return { model: new TrainPassengerEdit(person, false, say), sent: () => update_man_info.mock.lastCall?.[0], say }
}

// The card is shown first although the passport precedes it in the list. The untouched name
// follows the newer record (李磊, not 李雷), and role 3 gives way to 4, sent as [4]. Only the chosen
// passport has its expiry cut to a day; the card goes back exactly as it was stored.
test('number and expiry date follow the type, and the rest of the record is sent as it is now', async () => {
  const now = { PersonName: '李磊', RoleID: 4, ApproveID: 7, PolicyID: 9 }
  const { model, sent } = editEmployee({ Proofs: [passport, card], RoleID: 3, ApproveID: 6 }, undefined, now)
  expect(model.form.document).toMatchObject({ type: 'ID', endDate: '2040-01-01' })
  model.chooseType('PP')
  model.form.change({ phone: '139' })
  await model.handerSave(() => {})
  expect(sent()).toMatchObject({
    RoleID: [4],
    ApproveID: 7,
    ClientMan: {
      ...{ name: '李磊', sex: 'Male', certNo: 'E1234567', PolicyID: 9 },
      Annts: [{ Name: 'PHONE', Value: '139' }],
      Proofs: [{ ...passport, EndDate: '2030-06-01' }, card],
    },
  })
})

// 1900-01-01 is shown as an empty birthday, yet it is sent back when nothing better is known. A
// full card number overrides it: 11010519491231002X gives 1949-12-31. The number 1101 yields no
// birthday, so the one in the draft stays.
test.each([
  [passport, '1900-01-01', '', '1900-01-01'],
  [card, '1900-01-01', '', '1949-12-31'],
  [{ ...card, Value: '1101' }, '1985-03-02', '1985-03-02', '1985-03-02'],
])('with %o a birthday stored as %s shows as "%s" and is saved as %s', async (proof, Birthday, shown, saved) => {
  const { model, sent } = editEmployee({ Proofs: [proof], Birthday })
  expect(model.form.draft.birthday).toBe(shown)
  await model.handerSave(() => {})
  expect(sent().ClientMan.birthday).toBe(saved)
})

// The second reply is a success by its form and fails only through its msgInfo. Comparing all
// calls also proves that one message appears, and no 保存成功 after it.
test.each([
  [{ ...refused('无权修改'), code: 7 }, '无权修改'],
  [answered({ msgInfo: '证件未通过核验' }), '证件未通过核验'],
  [unreachable, '未收到结果，可能已经成功，请先查看再重试'],
])('%o is no success', async (reply, said) => {
  const { model, say } = editEmployee({ Proofs: [card] }, reply)
  const onSaved = vi.fn()
  model.form.change({ phone: '139' })
  await model.handerSave(onSaved)
  expect([say.mock.calls, onSaved.mock.calls]).toEqual([[[said]], []])
})

test('an employee whose record names no sex is saved only with the one that is chosen', async () => {
  const { model, sent, say } = editEmployee({ Proofs: [card], Sex: null as never })
  await model.handerSave(() => {})
  // `sent()` is undefined because the missing sex stops the save before update_man_info is called.
  expect([model.lacksSex, say.mock.lastCall, sent()]).toEqual([true, ['请选择性别'], undefined])
  model.form.change({ sex: 1 })
  await model.handerSave(() => {})
  expect(sent().ClientMan.sex).toBe('Male')
})

test('somebody new with a passport keeps the typed number, and is asked for sex and the name that the ticket needs', async () => {
  const save = vi.fn().mockResolvedValue(answered({}))
  const model = new TrainPassengerEdit(
    editedTrainPassenger(undefined, { ...passengerStore, findPassenger, save }),
    true,
    vi.fn(),
  )
  model.form.setNumber(passport.Value)
  // A new person begins with the document type ID, which counts as having a card even before it is
  // saved. Switching to PP takes that away, as there are no stored certificates to fall back on.
  expect(model.lacksEnglishName).toBe(false)
  model.chooseType('PP')
  expect([model.lacksEnglishName, model.lacksSex, model.form.draft.sex]).toEqual([true, true, undefined])
  model.form.change({ name: 'Ada Berg', phone: '139', lastNameEn: 'BERG', firstNameEn: 'ADA', sex: 1 })
  await model.handerSave(() => {})
  expect(save.mock.lastCall?.[0]).toMatchObject({ certNo: passport.Value, sex: 1, birthday: '', lastNameEn: 'BERG' })
})

test('a passenger who was saved and cannot be read again is handed back as typed', async () => {
  const save = vi.fn().mockResolvedValue(answered(null))
  const Credentials = [{ ProofType: 'ID', Number: '1' }]
  const passenger = { PersonCode: 'T1', AccountCode: 'U1', FullName: '方宁', Sex: 0, Credentials, Contacts: null }
  // The first read, made for the save, succeeds; the later one, made after it, does not. The order
  // matters: an unreachable first read would test a different path.
  const get = vi.fn<typeof passengerStore.get>(async () => unreachable).mockResolvedValueOnce(answered(passenger))
  const store = { ...passengerStore, findPassenger, save, get }
  const model = new TrainPassengerEdit(editedTrainPassenger(passenger, store), false, vi.fn())
  model.form.change({ phone: '139' })
  model.form.setNumber(card.Value)
  const onSaved = vi.fn()
  await model.handerSave(onSaved)
  // The stored keys ProofType and Number remain beside the newly written proofType and number, so
  // the old number 1 is still in the entry. Contacts that are null become a list with one phone.
  expect(save.mock.lastCall?.[0]).toMatchObject({
    passengerCode: 'T1',
    Credentials: [{ ProofType: 'ID', Number: '1', proofType: 'ID', number: card.Value }],
    Contacts: [{ anntType: 'Phone', annt: '139' }],
  })
  expect(onSaved.mock.lastCall?.[0]).toMatchObject({
    PersonCode: 'T1',
    Birthday: '1949-12-31',
    Proofs: [{ Value: card.Value }],
  })
})
