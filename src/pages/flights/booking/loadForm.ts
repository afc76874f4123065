import type { Booking, BookingEntries, BookingTerms } from '~/components/flights/booking/Booking'
import type { TravellingEmployee } from '~/components/travellers/records'
import { emptyForm, OWN_REASON, type ReasonOption, reasonOptions } from '~/services/booking/bookingForm'
import { CostInfo, EmployeeInfo, ProductInfo } from '~/services/company/company'
import { answered, mapReply, type Reply, refused, together } from '~/services/core/backend/reply'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { AccountRecord } from '~/services/methods/account'
import { ReasonInfo } from '~/services/policies/policies'
import { CertificateInfo, categoryOf } from '~/services/travellers/travellers'
import { getDefaultCertificate, nameCertificates } from '~/services/travellers/tripCertificate'

type Preset = FlightBookingHandoff['info']

/** What the form begins with and offers. */
type LoadedForm = BookingTerms & Pick<BookingEntries, 'info' | 'booking' | 'employeeList'>

/** The travelling employees as the company knows them now. */
async function readEmployees({ employee, param }: FlightBookingHandoff): Promise<Reply<TravellingEmployee[]>> {
  if (param.isPrivate || employee.length === 0) return answered([])
  const reply = await EmployeeInfo.getList({
    NoteID: param.BTANr?.ID,
    PersonCode: employee.map(({ PersonCode }) => PersonCode).join(','),
    CostCenterID: null,
    PageSize: 100,
    PageCount: 1,
  })
  if (!reply.ok) return reply
  const found = reply.value.EmployeeInfos ?? []
  const missing = employee.filter(({ PersonCode }) => !found.some((person) => person.PersonCode === PersonCode))
  // A traveller must not get lost between search and order.
  if (missing.length > 0)
    return refused(`未能读取${missing.map(({ PersonName }) => PersonName).join('、')}的员工资料，请返回重新选择出行人`)
  return answered(found)
}

/** The reason that a row begins with: the one that is settled, else the company's first. */
function presetReason(reasons: readonly ReasonOption[], settled?: string): { id: number; text: string | null } {
  const known = settled ? reasons.find(({ label }) => label === settled) : reasons[0]
  return known && known.value !== OWN_REASON
    ? { id: known.value, text: known.label }
    : { id: OWN_REASON, text: settled || null }
}

/** An application has settled who pays; otherwise the first employee's cost centre does. */
async function costCentre(preset: Preset, [first]: readonly TravellingEmployee[]) {
  const own = { CostCenterID: first?.CostCenterID ?? null, CostCenterInfo: first?.CostCenterName ?? null }
  if (!preset?.costCenterID) return answered(own)
  const reply = await CostInfo.getCostByID({ CostID: preset.costCenterID })
  return mapReply(reply, ({ CostDetail }) => ({
    CostCenterID: preset.costCenterID,
    CostCenterInfo: CostDetail?.CostName ?? null,
  }))
}

/** All that the form needs, asked at once. */
export async function loadForm(booking: Booking, user: AccountRecord): Promise<Reply<LoadedForm>> {
  const { props, isPublic, ticketType, IsContrPolicy } = booking
  const company = { CompanyCode: user.CorpCode }
  const category = categoryOf(ticketType)
  const noReasons = answered({ Reasons: [] })
  const asked = await together({
    employees: readEmployees(props),
    types: CertificateInfo.getList({}),
    accepted: CertificateInfo.getList({ ProductCategoryID: category }),
    travelReasons: isPublic ? ReasonInfo.getTravelReasonList(company) : noReasons,
    policyReasons: IsContrPolicy ? ReasonInfo.getPolicyReasonList(company) : noReasons,
    products: ProductInfo.getProductConfigure(company),
    client: ProductInfo.getClientCompany(company),
  })
  if (!asked.ok) return asked
  const { employees, types, accepted, products, client } = asked.value
  const centre = await costCentre(props.info, employees)
  if (!centre.ok) return centre

  const proofTypes = accepted.ProofTypes ?? []
  const travelReasonList = reasonOptions(asked.value.travelReasons.Reasons ?? [])
  const policyReasonList = reasonOptions(asked.value.policyReasons.Reasons ?? [])
  const purpose = presetReason(travelReasonList, props.info?.reason)
  const excuse = presetReason(policyReasonList)
  const { IsAgeLimit, AgeLowerLimit, AgeUpperLimit } = client.QelCompany ?? {}
  return answered({
    booking: { ContactPerson: user.EmpName, ContactMobile: user.Phone, ContactEmail: user.Email, Remark: '' },
    info: {
      ...emptyForm,
      ...(isPublic && { ...centre.value, TravelPurposeID: purpose.id, TravelPurpose: purpose.text }),
      ...(IsContrPolicy && { ContrReasonID: excuse.id, ContrReason: excuse.text }),
    },
    employeeList: employees.map((employee) => {
      const Proofs = nameCertificates(employee.Proofs, types.ProofTypes ?? [])
      return { ...employee, Proofs, defaultCertificate: getDefaultCertificate(Proofs, ticketType, proofTypes) }
    }),
    proofTypes,
    serviceFeeConfig: (products.ProductConfigures?.[0]?.ProductExtraContent?.FlightServiceConfig ?? []).filter(
      ({ ProductCategoryID }) => ProductCategoryID === category,
    ),
    ages: IsAgeLimit ? { lowest: AgeLowerLimit, highest: AgeUpperLimit } : undefined,
    travelReasonList,
    policyReasonList,
  })
}
