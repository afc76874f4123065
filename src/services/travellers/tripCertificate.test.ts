/*
 * Checks which document a traveller is offered for a trip, with which one a form begins and which
 * faults are reported. The helpers turn short codes into accepted types, held documents and
 * flights, so that each table row reads as one case. `getDefaultCertificate` chooses among the
 * held documents, and `certificateToEdit` then keeps that choice or replaces it with a new
 * document. The ticket type is 0 at home and 1 abroad.
 */
import { expect, test } from 'vitest'
import type { FlightLeg } from '~/services/methods/flights'
import { certificateToEdit, checkCertificate, getDefaultCertificate, typeOf } from './tripCertificate'

const types = (...codes: string[]) => codes.map((TypeCode) => ({ TypeCode, Name: TypeCode }))
/** Documents with these codes; one whose code ends in "?" has no number. */
const proofs = (...codes: string[]) =>
  codes.map((code) => ({ Name: code.replace('?', ''), Value: code.endsWith('?') ? null : '1' }))
/** A trip that flies from one of these countries to the next. */
const route = (...countries: (string | undefined)[]) =>
  countries.slice(1).map((arrival, place) => {
    // `slice(1)` shifts the list by one, so `place` is the index of the departure: CN, HK, TW
    // gives the flights CN to HK and HK to TW. Fewer than two countries give no flights, and then
    // the airports rule out no permit.
    const [DepartureInfo, ArrivalInfo] = [countries[place], arrival].map((countryCode) => ({ countryCode }))
    return { Segment: { ClassAvail: [{ Flight: { DepartureInfo, ArrivalInfo } as FlightLeg }] } }
  })

// The columns are the ticket type, the documents held, the types accepted, the one expected and
// the countries passed. With nothing known as accepted, ID and 10 still count at home but not
// abroad, so ID, 10 and 13 leave 13.
test.each<[string, number, string[], string[] | undefined, string | undefined, string[]?]>([
  ['the identity card at home', 0, ['10', 'PP', 'ID'], ['ID', '10'], 'ID'],
  ['the passport abroad', 1, ['ID', '13', 'PP'], ['ID', '13', 'PP'], 'PP'],
  ['another where the usual one is refused', 0, ['ID', '10'], ['PP', '10'], '10'],
  ['the first, to show what is wrong, where all are refused', 1, ['ID', '10'], ['PP'], 'ID'],
  ['another where the usual one has no number', 0, ['ID?', 'PP'], ['ID', 'PP'], 'PP'],
  ['nothing without documents', 0, [], ['ID'], undefined],
  ['any at home while nobody knows what is accepted', 0, ['10'], undefined, '10'],
  ['abroad on no identity card then', 1, ['ID', '10', '13'], undefined, '13'],
  ['a permit at home without an identity card', 0, ['PP', '12', '11'], undefined, '11'],
  ['the permit for Hong Kong', 1, ['ID', 'PP', '11', '58', '13'], undefined, '13', ['CN', 'HK', 'CN']],
  ['the permit of those who live there', 1, ['PP', '11'], undefined, '11', ['MO', 'CN']],
  ['the permit for Taiwan, also by way of Hong Kong', 1, ['PP', '13', '58'], undefined, '58', ['CN', 'HK', 'TW']],
  ['the passport to Hong Kong without a permit', 1, ['NI', 'PP', '13?'], undefined, 'PP', ['CN', 'HK']],
  ['the passport where the trip goes on from there', 1, ['13', 'PP'], undefined, 'PP', ['CN', 'HK', 'JP']],
])('somebody travels on %s', (_, ticketType, own, accepted, chosen, countries = []) => {
  // `accepted &&` keeps undefined as it is: not knowing what is accepted follows other rules than
  // an empty list, which accepts nothing.
  const certificate = getDefaultCertificate(
    proofs(...own),
    ticketType,
    accepted && types(...accepted),
    route(...countries),
  )
  expect(certificate?.Name).toBe(chosen)
})

/**
 * 11 stands before 13 on purpose for these cases: when 13 is chosen for Hong Kong, the order of
 * the trip's permits has decided, not that of the documents held.
 */
const permits = ['11', '12', '13', '58']

// The last two columns are the document chosen and the one a form begins with. For CN, HK, DE no
// permit counts, as Germany lies beyond them: 13 drops out, the unaccepted ID is shown as the
// first one held, and the form offers a new PP. For HK, TW, HK the trip ends where it began, so
// the Taiwan permits come first and 58 wins.
test.each<[string, (string | undefined)[], string[], string | undefined, string]>([
  ['to Frankfurt', ['CN', 'DE'], permits, undefined, 'PP'],
  ['to Frankfurt by way of Hong Kong', ['CN', 'HK', 'DE'], ['13', 'ID'], 'ID', 'PP'],
  ['from Hong Kong to Tokyo', ['HK', 'JP'], ['13', 'NI'], 'NI', 'NI'],
  ['from Shenzhen to Hong Kong', ['CN', 'HK'], permits, '13', '13'],
  ['from Shenzhen to Hong Kong without its permit', ['CN', 'HK'], ['12', '58'], undefined, '13'],
  ['between the mainland and Macao', ['CN', 'MO', 'CN'], ['58', '11'], '11', '11'],
  ['from Taipei to Hong Kong', ['TW', 'HK'], permits, '13', '13'],
  ['from Hong Kong to Taipei', ['HK', 'TW'], permits, '58', '58'],
  ['from Hong Kong to Taipei and back', ['HK', 'TW', 'HK'], permits, '58', '58'],
  ['from Taipei to the mainland', ['TW', 'CN'], ['11', '13', '12'], '12', '12'],
  ['to Taiwan and Hong Kong and home again', ['CN', 'TW', 'HK', 'CN'], permits, '58', '58'],
  ['between airports of which one names no country', ['CN', undefined], ['13'], '13', '13'],
  ['within China, though it is sold as one abroad', ['CN', 'CN'], ['58'], '58', '58'],
])('on a trip %s a permit is proposed only where it leads', (_, countries, own, chosen, edited) => {
  const accepted = types('PP', 'NI', ...permits)
  const flights = route(...countries)
  const certificate = getDefaultCertificate(proofs(...own), 1, accepted, flights)
  expect([certificate?.Name, typeOf(certificateToEdit(certificate, 1, accepted, flights))]).toEqual([chosen, edited])
})

// The trip asks for permit 13, but it is missing from the accepted types, so the form falls back
// to the usual document abroad.
test('a form begins with a passport for Hong Kong where the permit is not accepted', () => {
  expect(certificateToEdit(null, 1, types('PP'), route('CN', 'HK'))).toMatchObject({ Name: 'PP' })
})

const english = '英文姓或名不能为空，请补充'
const missing = '证件不能为空，请补充'
const unfit = '没有符合行程的证件信息，请添加'

// Faults are compared in order: missing document, English name, unfit type. Without a document the
// type is empty, which asks for no English name, so only the first and last appear. Where nothing
// is known at home, even a missing document gives no fault; abroad ID and 10 are unfit.
test.each<[string | undefined, string[], string[] | undefined, string[], number?]>([
  ['ID', ['', ''], ['ID'], []],
  ['10', ['', ''], ['10'], []],
  ['PP', ['CHEN', ''], ['PP'], [english]],
  ['PP', ['陈', 'SIYUAN'], ['PP'], [english]],
  ['ID', ['CHEN', 'SIYUAN'], ['PP'], [unfit]],
  [undefined, ['CHEN', 'SIYUAN'], ['PP'], [missing, unfit]],
  [undefined, [], undefined, []],
  ['ID', [], undefined, []],
  ['ID', [], undefined, [unfit], 1],
  ['10', [], undefined, [unfit], 1],
  ['PP', ['CHEN', 'SIYUAN'], undefined, [], 1],
])('a document %s of %j, where %j are accepted', (type, names, accepted, faults, ticketType = 0) => {
  // The type sits in `ProofType` here and in `Name` in `proofs`, so both places that `typeOf`
  // reads are covered.
  const certificate = type ? { ProofType: type } : null
  expect(checkCertificate(certificate, names, ticketType, accepted && types(...accepted)).faults).toEqual(faults)
})
