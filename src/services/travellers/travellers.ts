import { TicketType } from '~/services/codes/flightTrips'
import { ProductCategory } from '~/services/codes/productCategory'
import { facade } from '~/services/core/backend/facade'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { ageOf, toDay } from '~/services/core/values/dates'
import type { CertificateType, EmployeeRecord, PassengerRecord, PassengerType } from '~/services/methods/company'

/** Employees for whom something is booked, in the order in which they were chosen. Some pages know only their names. */
export type TravellerSelection = (Pick<EmployeeRecord, 'PersonCode' | 'PersonName'> & Partial<EmployeeRecord>)[]

/** The outside travellers of an account, and who has travelled with its orders. */
export const PassengerInfo = facade({
  getList: 'QelApi.CRM.MobilePassengerGet',
  getByCode: 'QelApi.CRM.MobilePassengerByCodeGet',
  addPassenger: 'QelApi.CRM.MobilePassengerAdd',
  updatePassenger: 'QelApi.CRM.MobilePassengerUpdate',
  getPSOPassengerByBookerID: 'QelApi.Tundral.PSOPassengerByBookerID',
  checkPassengerJournal: 'QelApi.Tundral.CheckPassengerJournal',
})

/** An outside traveller's record as it is now. */
export async function readPassenger(PersonCode: string): Promise<Reply<PassengerRecord>> {
  const reply = await PassengerInfo.getByCode({ PersonCode })
  if (!reply.ok) return reply
  return reply.value.Passenger ? answered(reply.value.Passenger) : refused('未找到该乘客')
}

/** Somebody of the account's own list, by the name and the document that were entered. */
export const findPassenger = async (
  AccountCode: string,
  name: string,
  { type, number }: { type: string; number: string },
): Promise<Reply<PassengerRecord | undefined>> =>
  mapReply(await PassengerInfo.getList({ AccountCode }), ({ Passengers }) =>
    Passengers?.find(
      ({ FullName, Credentials }) =>
        FullName === name && Credentials?.some((own) => own.ProofType === type && own.Number === number),
    ),
  )

/** The identity documents that a product accepts. */
export const CertificateInfo = facade({ getList: 'QelApi.CRM.ProofTypeGet' })

/** One type of document by its code; nothing when no product accepts it. */
export const getCertificateInfo = async (typeCode: string): Promise<Reply<CertificateType | undefined>> =>
  mapReply(await CertificateInfo.getList({}), ({ ProofTypes }) =>
    ProofTypes?.find(({ TypeCode }) => TypeCode === typeCode),
  )

/** The categories by which certificate types are asked; trains have a number of their own here. */
export const ProductCategoryEnum = {
  Train: ProductCategory.TrainDocuments,
  International_Ticket: ProductCategory.InternationalFlight,
  Domestic_Ticket: ProductCategory.DomesticFlight,
} as const

/** The category of a flight: 0 within the country, else abroad. */
export const categoryOf = (ticketType: number): number =>
  ticketType === TicketType.Domestic ? ProductCategoryEnum.Domestic_Ticket : ProductCategoryEnum.International_Ticket

/** The age class of a flight: adults from 12, infants under 2. A traveller without a birth date counts as an adult. */
export function getPassengerAgeSection(birthday?: string | null): PassengerType {
  if (!birthday) return 'ADT'
  const age = ageOf(birthday)
  return age >= 12 ? 'ADT' : age >= 2 ? 'CHD' : 'INF'
}

/** A birthday as "YYYY-MM-DD"; empty where a record has none, or a date far in the past in its place. */
export function readBirthday(birthday?: string | null): string {
  const day = toDay(birthday?.slice(0, 10) ?? '')
  return day < '1920' ? '' : day
}

/** A certificate number as lists show it: an identity card without its birthday. */
export function getCertificateDisplay(typeCode: string, number: string): string {
  if (typeCode !== 'ID') return number
  const start = Math.max(Math.trunc(number.length / 2 - 3), 0)
  return `${number.slice(0, start)}********${number.slice(start + 8)}`
}

/** 0 female, 1 male; nothing where a record does not say it. */
export function readSex(sex: number | string | null | undefined): 0 | 1 | undefined {
  if (sex === null || sex === undefined || sex === '') return undefined
  return Number(sex) === 0 ? 0 : 1
}
