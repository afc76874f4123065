import type { Booking, BookingEntries, BookingTerms } from '~/components/flights/booking/Booking'
import { loadTripForm } from '~/services/booking/tripForm'
import { ProductInfo } from '~/services/company/company'
import { mapReply, type Reply, together } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import { CertificateInfo, categoryOf } from '~/services/travellers/travellers'
import { getDefaultCertificate, nameCertificates } from '~/services/travellers/tripCertificate'

/** What the form begins with and offers. */
type LoadedForm = BookingTerms & Pick<BookingEntries, 'info' | 'booking' | 'employeeList'>

/** All that the form needs, asked at once. */
export async function loadForm(booking: Booking, user: AccountRecord): Promise<Reply<LoadedForm>> {
  const { props, isPublic, ticketType, IsContrPolicy } = booking
  const { CorpCode: CompanyCode } = user
  const category = categoryOf(ticketType)
  const asked = await together({
    trip: loadTripForm(
      {
        isPrivate: !isPublic,
        isAgainstPolicy: IsContrPolicy,
        travellers: props.employee,
        application: props.param.BTANr,
        preset: props.info,
      },
      user,
    ),
    types: CertificateInfo.getList({}),
    accepted: CertificateInfo.getList({ ProductCategoryID: category }),
    products: ProductInfo.getProductConfigure({ CompanyCode }),
    client: ProductInfo.getClientCompany({ CompanyCode }),
  })
  return mapReply(asked, ({ trip: { employees, contact, ...trip }, types, accepted, products, client }) => {
    const proofTypes = accepted.ProofTypes ?? []
    const { QelCompany: company } = client
    const serviceFeeConfig = (products.ProductConfigures?.[0]?.ProductExtraContent?.FlightServiceConfig ?? []).filter(
      ({ ProductCategoryID }) => ProductCategoryID === category,
    )
    for (const { AgencyCode } of props.toChange ? [] : booking.flightList) {
      const fee = serviceFeeConfig.find(({ DataSource }) => DataSource === AgencyCode)
      // A fee without an amount would go into the order as no fee.
      if (fee && (fee.ServicePrice ?? null) === null) throw new Error(`No amount in the service fee of ${AgencyCode}`)
    }
    return {
      ...trip,
      booking: contact,
      employeeList: employees.map((employee) => {
        const Proofs = nameCertificates(employee.Proofs, types.ProofTypes ?? [])
        return { ...employee, Proofs, defaultCertificate: getDefaultCertificate(Proofs, ticketType, proofTypes) }
      }),
      proofTypes,
      serviceFeeConfig,
      ages: company?.IsAgeLimit ? { lowest: company.AgeLowerLimit, highest: company.AgeUpperLimit } : undefined,
    }
  })
}
