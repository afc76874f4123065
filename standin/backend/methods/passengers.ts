/*
 * Keeps the travellers whom a user has entered personally, apart from the world's persons. Each
 * belongs to one owner, taken from the caller and not from the form, and the handlers reach only
 * the caller's own. Adding and updating both normalise the posted form with `capitalised` and then
 * pass it to `write`, which changes the traveller in place; an update therefore needs no second
 * `set`.
 */
import type { PassengerForm } from '~/services/methods/company'
import { capitalised } from '../values/capitalised'
import { readTime } from '../values/clock'
import { page } from '../values/lists'
import { toPassenger } from '../views/person'
import type { OutsideTraveller, World } from '../world/World'
import { answer } from './answer'

const PAGE_SIZE = 20

const ownTravellers = (world: World, owner: string) =>
  [...world.outsideTravellers.values()].filter((traveller) => traveller.owner === owner)

answer('QelApi.CRM.MobilePassengerGet', ({ PassengerName, PageNo }, { world, caller, ok }) => {
  // Without a name the search text is empty, which every name includes, so all of the caller's
  // travellers are found.
  const found = ownTravellers(world, caller.userCode).filter(({ name }) => name.includes(PassengerName ?? ''))
  // A request without `PageNo` gets the full list, not the first page. The row count is that of
  // the full list in both cases.
  const rows = PageNo === undefined ? found : page(found, PAGE_SIZE, PageNo)
  return ok({ Passengers: rows.map(toPassenger) }, { rowCount: found.length })
})

answer('QelApi.CRM.MobilePassengerByCodeGet', ({ PersonCode }, { world, caller, ok, refuse }) => {
  const traveller = world.outsideTravellers.get(PersonCode)
  // Another user's traveller is answered just like an unknown code.
  return traveller?.owner === caller.userCode ? ok({ Passenger: toPassenger(traveller) }) : refuse('乘客不存在')
})

/**
 * A missing English name or nationality keeps its old value, but contacts, documents and cards are
 * replaced as a whole: a form without `Credentials` leaves the traveller without documents.
 */
function write(traveller: OutsideTraveller, form: PassengerForm): void {
  traveller.name = form.Name
  traveller.lastNameEn = form.LastNameEn ?? traveller.lastNameEn
  traveller.firstNameEn = form.FirstNameEn ?? traveller.firstNameEn
  // Both 0 and "0" mean female. A `Sex` that is undefined becomes NaN and so counts as not female.
  traveller.isFemale = Number(form.Sex) === 0
  // The form may use either spelling. A date that is empty or cannot be read leaves the old
  // birthday, and a time is cut off: "1990-05-01T00:00:00" becomes "1990-05-01".
  const birthday = form.Birthday || form.BirthDay
  if (birthday && !Number.isNaN(readTime(birthday))) traveller.birthday = birthday.slice(0, 10)
  traveller.nationality = form.Nationality ?? traveller.nationality
  traveller.contacts = (form.Contacts ?? [])
    .filter(({ Annt }) => Annt)
    .map(({ AnntType, Annt, CountryAreaCode }) => ({
      type: AnntType.toUpperCase(),
      value: Annt ?? '',
      countryCode: CountryAreaCode ?? '86',
    }))
  // Entries without a number are dropped. An empty `EndDate` is turned into undefined, so that it
  // counts as no end date.
  traveller.documents = (form.Credentials ?? [])
    .filter((document) => document.Number)
    .map((document) => ({
      type: document.ProofType,
      number: document.Number ?? '',
      issuer: document.Issuer ?? undefined,
      issued: document.IssuerDate ?? undefined,
      from: document.StartDate ?? undefined,
      until: document.EndDate || undefined,
    }))
  traveller.cards = (form.Milescards ?? []).flatMap(({ MilesCardNo, Issuer, CardType }) =>
    MilesCardNo ? [{ airline: Issuer ?? CardType ?? '', number: MilesCardNo }] : [],
  )
}

answer('QelApi.CRM.MobilePassengerAdd', (posted, { world, caller, ok, refuse }) => {
  const form = capitalised<PassengerForm>(posted)
  // Only numbers that were filled in are compared, so a form without documents is never refused as
  // a duplicate. The comparison stays within the caller's list: two users may each keep the same
  // traveller.
  const numbers = (form.Credentials ?? []).map((document) => document.Number).filter(Boolean)
  const isKnown = ownTravellers(world, caller.userCode).some(({ documents }) =>
    documents.some(({ number }) => numbers.includes(number)),
  )
  if (isKnown) return refuse('该证件号码的乘客已存在')
  const code = `T${world.next('outside traveller', 5001)}`
  // The starting values matter because `write` falls back on them: a form without a nationality
  // leaves "CN".
  const traveller: OutsideTraveller = {
    owner: caller.userCode,
    code,
    name: '',
    lastNameEn: '',
    firstNameEn: '',
    isFemale: false,
    birthday: '',
    nationality: 'CN',
    documents: [],
    contacts: [],
    cards: [],
  }
  write(traveller, form)
  world.outsideTravellers.set(code, traveller)
  return ok({ PassengerCode: code })
})

answer('QelApi.CRM.MobilePassengerUpdate', (posted, { world, caller, ok, refuse }) => {
  const form = capitalised<PassengerForm & { PassengerCode: string }>(posted)
  const traveller = world.outsideTravellers.get(form.PassengerCode)
  // An unknown code gives an undefined owner, which differs from the caller's code, so this one
  // comparison covers both cases and `traveller` is defined below.
  if (traveller?.owner !== caller.userCode) return refuse('乘客不存在')
  write(traveller, form)
  return ok(null)
})
