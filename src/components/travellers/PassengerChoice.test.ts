/*
 * Checks `PassengerChoice` against stubbed requests: who stays ticked, which document a traveller
 * gets, and what remains when a request fails. `open` builds a choice with fixed replies, loads it
 * and waits until the list is no longer loading. A later reload gets the same replies, so what
 * differs after `refresh` comes from the model's own memory.
 */
import { expect, test, vi } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { CertificateType, PassengerCredential } from '~/services/methods/company'
import { PassengerChoice } from './PassengerChoice'
import type { TravellingPassenger } from './records'

const passport: PassengerCredential = { ProofType: 'PP', Number: 'E1' }
const identityCard: PassengerCredential = { ProofType: 'ID', Number: '1' }
/**
 * `own` is spread last, so a test can override any field. The identity card stands first among the
 * documents.
 */
const passenger = (PersonCode: string, FullName: string, own?: Partial<TravellingPassenger>): TravellingPassenger => ({
  PersonCode,
  FullName,
  AccountCode: 'U1',
  Sex: 0,
  Contacts: [],
  Credentials: [identityCard, passport],
  ...own,
})
const ProofTypes = [
  { TypeCode: 'ID', Name: '身份证' },
  { TypeCode: 'PP', Name: '护照' },
]

async function open(
  chosen: TravellingPassenger[],
  list: Reply<{ Passengers: TravellingPassenger[] }>,
  types: Reply<{ ProofTypes: CertificateType[] }> = answered({ ProofTypes }),
) {
  const choice = new PassengerChoice(
    chosen,
    { ticketType: 0 },
    {
      getPassengers: async () => list,
      // The argument is ignored, so the list of all types and the one for the trip's category are
      // the same here.
      getProofTypes: async () => types,
      getUserInfo: () => undefined,
    },
  )
  await choice.load()
  // A failed list ends the wait as well, which the test of an unreadable list needs.
  await vi.waitFor(() => expect(choice.list.state).not.toBe('loading'))
  return choice
}
const codes = ({ selection }: PassengerChoice) => selection.map(({ PersonCode }) => PersonCode)
const all = [passenger('1', '方以宁'), passenger('2', '贺兰舟'), passenger('3', '方舟')]

test('a search changes nobody who was ticked before, and a reload neither', async () => {
  // Passenger 8 is on the card but not in the list, and the code must survive all the same.
  const choice = await open([passenger('2', '贺兰舟'), passenger('8', '已删除')], answered({ Passengers: all }))
  // The blank at the end is trimmed before the names are compared.
  choice.onSearch('方 ')
  expect(choice.shown.map(({ PersonCode }) => PersonCode)).toEqual(['1', '3'])
  choice.toggle(passenger('3', '方舟'))
  expect(codes(choice)).toEqual(['2', '8', '3'])
  await choice.refresh(passenger('1', '方以宁'))
  // Passenger 2 has been ticked since the start, so this takes them off.
  choice.toggle(passenger('2', '贺兰舟'))
  expect(codes(choice)).toEqual(['8', '3'])
})

test('travellers keep the document that they have on the card or were given in the form', async () => {
  const choice = await open([passenger('2', '贺兰舟', { defaultCertificate: passport })], answered({ Passengers: all }))
  const documents = () => choice.list.rows.map(({ defaultCertificate }) => defaultCertificate?.CertificateName)
  // Only passenger 2 came with a document already settled; the others get the default.
  expect(documents()).toEqual(['身份证', '护照', '身份证'])
  await choice.refresh(passenger('3', '方舟', { defaultCertificate: passport }))
  await vi.waitFor(() => expect(documents()).toEqual(['身份证', '护照', '护照']))
})

test('a list that cannot be read takes nobody off the card', async () => {
  const choice = await open([passenger('2', '贺兰舟')], unreachable)
  // With no rows to look in, `selection` finds passenger 2 among those who came with the card.
  expect([choice.list.state, codes(choice)]).toEqual(['failed', ['2']])
})

test('the list is there without the types of documents', async () => {
  const choice = await open([], answered({ Passengers: all }), unreachable)
  expect([choice.shown.length, choice.shown[0]?.defaultCertificate]).toEqual([3, identityCard])
})
