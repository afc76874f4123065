/*
 * Drives the application form from opening to sending against a faked backend, and checks what is
 * written, where the page goes and when the form is withheld. `opened` signs in, sets the address,
 * starts an `Edit` and returns it with `send`, which submits and gives back the note that was
 * written. Answers can be replaced by method name, with undefined for a request that is never
 * answered. The later tests exercise `JourneyForm` and `cleanAmount` directly, without a backend.
 */
import { expect, test, vi } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import type { JourneyContent, RequestNote, RouteTrip } from '~/services/methods/applications'
import { CurrentPosition } from '~/services/places/CurrentPosition'
import { backend, signedIn } from '~tests/session'
import { cleanAmount } from './cleanAmount'
import { Edit } from './Edit'
import { JourneyForm } from './JourneyForm'

const RULES = 'QelApi.ApproveMgt.CusApproveUserByUserCode'
const HOLDERS = 'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID'
const READ = 'QelApi.Qel.Cost.RequestNoteByID'
const LIST = 'QelApi.Qel.Cost.RequestNoteByUserCode'
const WRITE = 'QelApi.Qel.Cost.RequestNoteCUD'

/**
 * One leg on a fixed day within the stored application's period. The traveller is a JSON text
 * inside the record, not an object.
 */
const trip = (from: string, to: string): RouteTrip => ({
  DepartureCode: from,
  DepartureName: from,
  ArrivalCode: to,
  ArrivalName: to,
  DepartureDate: '2027-03-06',
  AccompanyingPerson: '[{"PersonCode":"P1","FullName":"李雷","PolicyID":11}]',
})
const flight = (...trips: RouteTrip[]): JourneyContent => ({ Type: 'Air', Air: { Trips: trips } })

/** An approved application with a way there and back, three legs, and a way by train. */
const stored = {
  ID: 61,
  RNNr: 'RN61',
  UserCode: 'UP1',
  StatusID: 9,
  BusinessPurpose: '验收',
  Participants: [{ DisplayOrder: 1, Action: 1, StaffCode: 'P1', UserCode: 'UP1', UserName: '李雷' }],
  StartDate: '2027-03-05T00:00:00',
  EndDate: '2027-03-08T23:59:59',
  RequestNoteJourneys: [
    { ID: 1, JourneyContent: flight(trip('SZX', 'PEK'), trip('PEK', 'SZX')) },
    { ID: 2, JourneyContent: flight(trip('A', 'B'), trip('B', 'C'), trip('C', 'A')) },
    { ID: 3, JourneyContent: { Type: 'Train', Train: { Trips: [trip('PEK', 'SHA')] } } },
  ],
  ExpenseCategoryDetails: [{ ExpenseCategoryID: 4, Amount: 300 }],
} as unknown as RequestNote

/**
 * The role comes from the approval rule and its holders from a second request; `boss` is the
 * holder in the shape in which he is sent.
 */
const role = { ID: 12, Name: '部门负责人', SeqNr: 1 }
const boss = { UserCode: 'U9', Name: '韩梅' }

/** Opens the form before a backend; `answers` replace what it says when all is well. */
async function opened(
  id: string,
  answers: Record<string, object | undefined> = {},
  onWrite?: (note: RequestNote) => void,
) {
  signedIn()
  // Must be set before `Edit` is made, which reads the id from the page's query while its fields
  // are initialised. An empty id opens a new application.
  location.hash = `#/packageA/pages/business/edit/edit${id && `?id=${id}`}`
  const said: Record<string, object | undefined> = {
    [RULES]: { ApproveRules: [{ ID: 21, RequestNoteRule: [role], ArrayOfRole: [] }] },
    [HOLDERS]: { UserRoles: [{ UserCode: 'U9', UserName: '韩梅' }] },
    [READ]: { RequestNote: stored },
    [LIST]: { RequestNotes: [] },
    [WRITE]: { ID: 61 },
  }
  const calls = backend(({ method, param }) => {
    // Runs before the answer is looked up, so a test can record what was written and change what
    // later reads will say.
    if (method === WRITE) onWrite?.(param as unknown as RequestNote)
    // `in` and not `??`: an entry that is present but undefined has to replace the usual answer,
    // for that is how a test loses one.
    const Result = method in answers ? answers[method] : said[method]
    // Undefined stays without an answer, while {} is truthy and becomes a successful answer with
    // an empty result.
    return Result && { body: { Code: 0, Result } }
  })
  const record = sessionState.record
  if (!record) throw new Error('Nobody is signed in')
  // The position is injected and finds nothing, so that `start` does not depend on the location of
  // the device.
  const edit = new Edit(
    record,
    new CurrentPosition({ currentPosition: async () => undefined, getLocationGeo: vi.fn() }),
  )
  await edit.start()
  return {
    edit,
    calls,
    send: async () => {
      await edit.submit()
      // Undefined when nothing was written, as when validation or the question about approvers
      // stopped the submit.
      return calls.find(({ method }) => method === WRITE)?.param as unknown as RequestNote | undefined
    },
  }
}

test.each<[string, Record<string, object | undefined>, number | undefined, object[]]>([
  ['an approver', {}, 2, [{ RoleID: 12, Users: [boss] }]],
  ['no rule', { [RULES]: { ApproveRules: [] } }, 9, []],
  ['a role that nobody holds', { [HOLDERS]: { UserRoles: [] } }, 9, []],
  ['rules that cannot be read', { [RULES]: undefined }, undefined, []],
  ['rules that come without a result', { [RULES]: {} }, undefined, []],
  ['approvers that come without a result', { [HOLDERS]: {} }, undefined, []],
  ['approvers that cannot be read', { [HOLDERS]: undefined }, undefined, []],
])('a new application of somebody with %s', async (_, answers, status, approvers) => {
  const { send } = await opened('', answers)
  const sent = await send()
  // With an approver the application waits with status 2; without a rule, or with a role that
  // nobody holds, it is sent with 9. If the approvers could not be learnt, nothing is sent at all.
  expect(sent?.StatusID).toBe(status)
  expect(sent?.ApproveContext?.ApprovalUsers ?? []).toEqual(approvers)
  if (sent) expect(sent).toMatchObject({ Action: 1, TotalAmount: 0, DisplayParticipant: '李雷' })
  document.querySelector<HTMLButtonElement>('dialog button')?.click()
})

test.each<[string, string, (sent: RequestNote) => Partial<RequestNote>, boolean]>([
  ['a new one', '', (sent) => sent, true],
  ['a new one, beside one for somebody else', '', (sent) => ({ ...sent, Participants: [] }), false],
  ['a new one that was taken back', '', (sent) => ({ ...sent, StatusID: 12 }), false],
  ['a changed one', '61', (sent) => sent, true],
  ['a changed one that did not arrive', '61', () => stored, false],
  ['one that did not arrive and was refused meanwhile', '61', () => ({ ...stored, StatusID: 8 }), false],
])('an application whose answer was lost is found: %s', async (_, id, keep, isFound) => {
  const answers: Record<string, object | undefined> = { [WRITE]: undefined }
  const { edit, calls } = await opened(id, answers, (note) => {
    // `keep` says what the backend made of the write. The result is put under both the single read
    // and the list, as a new application has no id to be read by.
    const kept = { ...keep(note), ID: 61 }
    answers[READ] = { RequestNote: kept }
    answers[LIST] = { RequestNotes: [kept] }
  })
  // Gives the changed application a purpose that differs from the stored one.
  edit.change({ BusinessPurpose: '年会' })
  await edit.submit()
  expect(location.hash).toContain(isFound ? '/detail/detail?id=61' : '/edit/edit')
  // Any text contains the empty one, so the dialog is really checked just where the application
  // was not found.
  expect(document.querySelector('dialog')?.textContent ?? '').toContain(isFound ? '' : '未收到结果')
  document.querySelector<HTMLButtonElement>('dialog button')?.click()
  // The lost answer is settled by reading; the application must not be written a second time.
  expect(calls.filter(({ method }) => method === WRITE)).toHaveLength(1)
})

test('a stored application goes through its approval again with what was changed, and keeps the rest', async () => {
  const { edit, send } = await opened('61')
  // The three-leg journey in the middle is skipped on purpose: it has to come back as it was.
  const [air, , train] = edit.journeys
  air?.changeRoute({ ArrivalCode: 'CAN', ArrivalName: '广州' })
  if (train) edit.removeJourney(train)
  edit.addJourney()
  const sent = await send()
  expect(sent).toMatchObject({ ID: 61, Action: 2, StatusID: 2, RNExpenseCategoryDetails: [{ Amount: 300, Action: 0 }] })
  // Pairs of ID and Action: 1 was changed (2), 2 is kept (0), the new one has no ID yet (1), and 3
  // is removed (3). Removed journeys come after those still in the form, whatever their old place.
  expect(sent?.RequestNoteJourneys.map(({ ID, Action }) => [ID, Action])).toEqual([
    [1, 2],
    [2, 0],
    [undefined, 1],
    [3, 3],
  ])
  const [changed, kept, added] = sent?.RequestNoteJourneys ?? []
  // Changing the arrival of the way there also moves the departure of the way back: PEK to SZX
  // becomes CAN to SZX.
  expect(changed?.JourneyContent.Air?.Trips[1]).toEqual({ ...trip('CAN', 'SZX'), DepartureName: '广州' })
  expect(kept).toEqual({ ...stored.RequestNoteJourneys[1], Action: 0 })
  // A journey added without any input takes its day and travellers from the application.
  expect(added?.JourneyContent.Air?.Trips[0]).toMatchObject({
    DepartureDate: stored.StartDate,
    AccompanyingPerson: '[{"AccountCode":"UP1","PersonCode":"P1","FullName":"李雷"}]',
  })
})

test('other days and other travellers reach the journeys that the form can show', async () => {
  const { edit, send } = await opened('61')
  // The start has to be set first, because setting it empties the end.
  edit.setStart('2027-04-01')
  edit.setEnd('2027-04-03')
  edit.setTravellers([{ PersonCode: 'P2', PersonName: '韩梅', AccountCode: 'UP2', PolicyID: 11 }])
  const [flights, legs] = (await send())?.RequestNoteJourneys ?? []
  // The way there takes the new start and the way back the new end, including its last second.
  expect(flights?.JourneyContent.Air?.Trips.map(({ DepartureDate }) => DepartureDate)).toEqual([
    '2027-04-01',
    '2027-04-03T23:59:59',
  ])
  expect(flights?.JourneyContent.Air?.Trips[0]?.AccompanyingPerson).toContain('韩梅')
  // Three legs do not fit the form's fields, so new days and travellers leave them alone.
  expect(legs).toEqual({ ...stored.RequestNoteJourneys[1], Action: 0 })
})

test.each<[string, object | undefined, string]>([
  ['cannot be read', undefined, 'failed'],
  ['is not in the answer', {}, 'failed'],
  ['belongs to somebody else', { RequestNote: { ...stored, UserCode: 'U7' } }, 'barred'],
  ['is cancelled', { RequestNote: { ...stored, StatusID: 12 } }, 'barred'],
])('an application that %s has no form', async (_, answer, state) => {
  // The first row gets no answer and the second an empty one; both count as failed, which can be
  // tried again, unlike barred.
  const { edit } = await opened('61', { [READ]: answer })
  expect(edit.state).toBe(state)
})

test('an answer that names no stored application keeps the form', async () => {
  // The write succeeds but names no ID. As the list is empty too, the application cannot be found
  // and the outcome stays unknown.
  const { send } = await opened('', { [WRITE]: {} })
  await send()
  expect(document.querySelector('dialog')?.textContent).toContain('未收到结果')
  expect(location.hash).toContain('/edit')
  document.querySelector<HTMLButtonElement>('dialog button')?.click()
})

const here = { cityCode: 'CNSHA', cityName: '上海', address: '人民广场' }

test.each([
  ['where the user is, by name', here, ',CNBJS', [{ cityName: '上海' }]],
  ['nowhere while that is not known', undefined, 'CNBJS', []],
])('a car is first used %s', (_, position, codes, first) => {
  const journey = new JourneyForm()
  journey.setType('Car', position)
  // The position gives its town by name alone. Its code is left empty, so adding CNBJS makes the
  // codes ',CNBJS': the empty first entry keeps codes and names in the same order.
  expect(journey.ride?.DepartureInfos).toEqual(first)
  journey.addCity({ cityCode: 'CNBJS', cityName: '北京' })
  expect(journey.ride?.DepartureCode).toBe(codes)
})

test('a stored ride keeps the towns that it has only as texts', () => {
  // Several towns are stored as one text joined by commas, codes and names side by side.
  const ride = { ...trip('CNSZX,CNCAN', ''), Type: 'Car' as const, DepartureName: '深圳,广州' }
  // The ride is stored under Other and is told by its own Type to be a car.
  const journey = new JourneyForm({ JourneyContent: { Type: 'Other', Other: { Trips: [ride] } } })
  journey.addCity({ cityCode: 'CNBJS', cityName: '北京' })
  expect(journey.ride).toMatchObject({ DepartureCode: 'CNSZX,CNCAN,CNBJS', DepartureName: '深圳,广州,北京' })
})

test.each([
  ['1.2.3', '1.23'],
  ['007', '7'],
  ['0.5', '0.5'],
  ['..5元', '5'],
])('an amount typed as %s is %s', (typed, amount) => {
  // Later points are dropped but their digits stay, leading zeros go unless a point follows, and
  // '..5元' gives 5, not 0.5.
  expect(cleanAmount(typed)).toBe(amount)
})
