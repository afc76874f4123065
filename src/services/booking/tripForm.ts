import { CostInfo, employeesByCode } from '~/services/company/company'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import type { AccountRecord } from '~/services/methods/account'
import type { EmployeeRecord } from '~/services/methods/company'
import { ReasonInfo } from '~/services/policies/policies'
import type { BookingEntries } from './bookingEntries'
import { emptyForm, OWN_REASON, type ReasonOption, reasonOptions, type SettledForm } from './bookingForm'
import type { RequestNoteBinding } from './searchConditions'

export interface Trip {
  isPrivate: boolean
  isAgainstPolicy: boolean
  /** The employees who were chosen at the search. */
  travellers: readonly Pick<EmployeeRecord, 'PersonCode' | 'PersonName'>[]
  application?: Pick<RequestNoteBinding, 'ID' | 'JourneyID'>
  /** What the business-trip application has settled. */
  preset?: SettledForm | null
}

/** What the form of a flight or a stay begins with. */
export interface TripForm {
  employees: EmployeeRecord[]
  entries: Pick<BookingEntries, 'info' | 'booking' | 'travelReasonList' | 'policyReasonList'>
}

/** The travelling employees as the company knows them now. */
async function readEmployees({ travellers, isPrivate, application }: Trip): Promise<Reply<EmployeeRecord[]>> {
  if (isPrivate || travellers.length === 0) return answered([])
  const codes = travellers.map(({ PersonCode }) => PersonCode)
  // Applications of the older kind have numbers of their own, and no journeys.
  const reply = await employeesByCode(codes, application?.JourneyID && application.ID)
  if (!reply.ok) return reply
  const missing = travellers.filter(({ PersonCode }) => !reply.value.some((person) => person.PersonCode === PersonCode))
  // A traveller who was chosen at the search must not be missing from the order.
  if (missing.length > 0)
    return refused(`未能读取${missing.map(({ PersonName }) => PersonName).join('、')}的员工资料，请返回重新选择出行人`)
  return reply
}

/**
 * The reason with which a row of the form begins: the one that the application has settled, else the company's first.
 */
function presetReason(reasons: readonly ReasonOption[], settled?: string | null): { id: number; text: string | null } {
  const known = settled ? reasons.find(({ label }) => label === settled) : reasons[0]
  return known && known.value !== OWN_REASON
    ? { id: known.value, text: known.label }
    : { id: OWN_REASON, text: settled || null }
}

/** The cost centre that an application has settled. The company's list may lack it: then the application's name stands. */
async function settledCentre(CompanyCode: string, { costCenterID, costCenterInfo }: SettledForm) {
  if (!costCenterID) return undefined
  const { CostDetails } = (await aside(CostInfo.getList({ CompanyCode }))) ?? {}
  const known = CostDetails?.find(({ CostID }) => sameId(CostID, costCenterID))
  return { CostCenterID: costCenterID, CostCenterInfo: known?.CostName || costCenterInfo || null }
}

/** Loads travellers, reasons and cost centre at the same time. Only without the travellers there is no form. */
export async function loadTripForm(trip: Trip, user: AccountRecord): Promise<Reply<TripForm>> {
  const { isPrivate, isAgainstPolicy, preset } = trip
  const company = { CompanyCode: user.CorpCode }
  const [travellers, centre, travelReasons, policyReasons] = await Promise.all([
    readEmployees(trip),
    settledCentre(user.CorpCode, preset ?? {}),
    isPrivate ? undefined : aside(ReasonInfo.getTravelReasonList(company)),
    isAgainstPolicy ? aside(ReasonInfo.getPolicyReasonList(company)) : undefined,
  ])
  return mapReply(travellers, (employees) => {
    const [first] = employees
    const travelReasonList = reasonOptions(travelReasons?.Reasons ?? [])
    const policyReasonList = reasonOptions(policyReasons?.Reasons ?? [])
    const purpose = presetReason(travelReasonList, preset?.reason)
    const excuse = presetReason(policyReasonList)
    const info = {
      ...emptyForm,
      ...(!isPrivate && {
        CostCenterID: first?.CostCenterID ?? null,
        CostCenterInfo: first?.CostCenterName ?? null,
        ...centre,
        TravelPurposeID: purpose.id,
        TravelPurpose: purpose.text,
      }),
      ...(isAgainstPolicy && { ContrReasonID: excuse.id, ContrReason: excuse.text }),
    }
    const booking = { ContactPerson: user.EmpName, ContactMobile: user.Phone, ContactEmail: user.Email, Remark: '' }
    return { employees, entries: { info, booking, travelReasonList, policyReasonList } }
  })
}
