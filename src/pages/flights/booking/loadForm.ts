/*
 * Fetches what the booking form needs before it can be drawn, and separately the service fees.
 * loadForm sends its four requests together and merges them into one set of entries, in which each
 * employee gets named certificates and a default one. loadServiceFees picks the fees for the kind
 * of ticket and refuses a configuration whose amounts are incomplete.
 */
import type { Booking, FlightEntries } from '~/components/flights/booking/Booking'
import { loadTripForm, type TripForm } from '~/services/booking/tripForm'
import { ProductInfo } from '~/services/company/company'
import { aside } from '~/services/core/async/aside'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { sameId } from '~/services/core/values/ids'
import type { AccountRecord } from '~/services/methods/account'
import type { ServiceFeeConfig } from '~/services/methods/company'
import { CertificateInfo, categoryOf } from '~/services/travellers/travellers'
import { getDefaultCertificate, nameCertificates } from '~/services/travellers/tripCertificate'

/** What the form begins with and offers. */
type LoadedForm = TripForm['entries'] & Pick<FlightEntries, 'employeeList' | 'proofTypes' | 'ages'>

/** Asks at once for all that the form begins with. */
export async function loadForm(booking: Booking, user: AccountRecord): Promise<Reply<LoadedForm>> {
  const { props, isPublic, ticketType, IsContrPolicy, flightList } = booking
  // Only the first answer decides whether the form loads. The other three merely enrich it, and
  // the code below copes with each of them being absent. The certificate list is asked for twice:
  // once for all kinds, once for those accepted for this kind of ticket.
  const [asked, types, accepted, client] = await Promise.all([
    loadTripForm(
      {
        isPrivate: !isPublic,
        isAgainstPolicy: IsContrPolicy,
        travellers: props.employee,
        application: props.param.BTANr,
        preset: props.info,
      },
      user,
    ),
    aside(CertificateInfo.getList({})),
    aside(CertificateInfo.getList({ ProductCategoryID: categoryOf(ticketType) })),
    aside(ProductInfo.getClientCompany({ CompanyCode: user.CorpCode })),
  ])
  return mapReply(asked, ({ employees, entries }) => {
    // Every product accepts some document, so an empty list only means that nothing is known.
    const proofTypes = accepted?.ProofTypes?.length ? accepted.ProofTypes : undefined
    // Age limits are passed on only if the company has them switched on; otherwise `ages` is
    // undefined, even where bounds are stored.
    const company = client?.QelCompany
    return {
      ...entries,
      employeeList: employees.map((employee) => {
        // Names come from the full list if there is one, since an employee may hold a document
        // that this ticket does not accept; the accepted list is the fallback.
        const Proofs = nameCertificates(employee.Proofs, types?.ProofTypes ?? proofTypes ?? [])
        // The default is chosen from the certificates just named, so this must follow the line
        // above.
        const defaultCertificate = getDefaultCertificate(Proofs, ticketType, proofTypes, flightList)
        return { ...employee, Proofs, defaultCertificate }
      }),
      proofTypes,
      ages: company?.IsAgeLimit ? { lowest: company.AgeLowerLimit, highest: company.AgeUpperLimit } : undefined,
    }
  })
}

/** The service fees that the company pays beside the tickets. */
export async function loadServiceFees(
  booking: Booking,
  { CorpCode }: AccountRecord,
): Promise<Reply<ServiceFeeConfig[]>> {
  const reply = await ProductInfo.getProductConfigure({ CompanyCode: CorpCode })
  return mapReply(reply, ({ ProductConfigures }) => {
    // Only the first configuration is read, and a missing one gives an empty list, which means no
    // fees.
    const fees = (ProductConfigures?.[0]?.ProductExtraContent?.FlightServiceConfig ?? []).filter(
      ({ ProductCategoryID }) => sameId(ProductCategoryID, categoryOf(booking.ticketType)),
    )
    for (const { AgencyCode } of booking.flightList) {
      // An agency without any fee entry is fine, and so is a price of 0. Only an entry whose price
      // is null or undefined throws.
      const fee = fees.find(({ DataSource }) => DataSource === AgencyCode)
      // A fee without an amount must not go into the order as no fee.
      if (fee && (fee.ServicePrice ?? null) === null) throw new Error(`No amount in the service fee of ${AgencyCode}`)
    }
    // All fees for this kind of ticket are returned, not just those of the agencies in the
    // booking.
    return fees
  })
}
