/*
 * Turns the chosen employees and the other passengers into one list of travellers for an order.
 * Both kinds get their name and document fields from `named`, which reads the document chosen for
 * this trip, while the remaining fields come from differently named properties of the two records.
 * Numbering happens last, over the joined list.
 */
import { isPhone } from '~/services/account/contacts'
import type { EmployeeRecord, PassengerRecord } from '~/services/methods/company'
import type { SaleOrderPassenger } from '~/services/methods/salesOrderRequest'
import { getPassengerAgeSection } from '~/services/travellers/travellers'
import { type CertificateRecord, isNamedInEnglish, numberOf, typeOf } from '~/services/travellers/tripCertificate'

interface Travelling {
  /** The document on which somebody makes this trip. */
  defaultCertificate?: CertificateRecord | null
}

/** A traveller's name as the document has it: Chinese on a Chinese document, else "family name/given name". */
function named(
  certificate: CertificateRecord | null | undefined,
  chinese: string,
  english: (string | null | undefined)[],
) {
  const type = certificate ? typeOf(certificate) : ''
  // An empty part of the English name is dropped before joining, so "LI" without a given name
  // becomes "LI" and not "LI/". Without a document the type and number are empty strings and
  // `CertValid` is undefined.
  return {
    PassengerName: isNamedInEnglish(type) ? english.filter(Boolean).join('/') : chinese,
    CertTypeCode: type,
    CertNr: certificate ? numberOf(certificate) : '',
    CertValid: certificate?.EndDate,
  }
}

/** The travellers of an order, employees first: product orders point to them by `Index`. */
export function setPassengers(
  employees: readonly (EmployeeRecord & Travelling)[],
  passengers: readonly (PassengerRecord & Travelling)[],
): (SaleOrderPassenger & { Index: number })[] {
  // `Index` counts across both groups: two employees and one passenger get 0, 1 and 2. Reordering
  // or filtering the list afterwards would make product orders point to the wrong person. The
  // mobile number is the first contact whose kind `isPhone` accepts, or null when there is none.
  return [
    ...employees.map((employee) => ({
      PassengerCode: employee.PersonCode,
      ...named(employee.defaultCertificate, employee.PersonName, [
        employee.PersonLastNameEN,
        employee.PersonFirstNameEN,
      ]),
      Birthday: employee.Birthday,
      Sex: employee.Sex,
      ContactMobile: employee.Annts?.find(({ Name }) => isPhone(Name))?.Value ?? null,
      PassengerTypeCode: getPassengerAgeSection(employee.Birthday),
      Nation: employee.Nationality,
      DepartmentCode: employee.DepartmentCode,
      DepartmentCName: employee.DepartmentName,
      CompanyCode: employee.CompanyCode,
      CompanyCName: employee.CompanyName,
    })),
    ...passengers.map((passenger) => ({
      PassengerCode: passenger.PersonCode,
      ...named(passenger.defaultCertificate, passenger.FullName, [passenger.LastNameEn, passenger.FirstNameEn]),
      Birthday: passenger.BirthDay,
      Sex: passenger.Sex,
      ContactMobile: passenger.Contacts?.find(({ AnntType }) => isPhone(AnntType))?.Annt ?? null,
      PassengerTypeCode: getPassengerAgeSection(passenger.BirthDay),
      Nation: passenger.Nationality,
    })),
  ].map((passenger, Index) => ({ ...passenger, Index }))
}
