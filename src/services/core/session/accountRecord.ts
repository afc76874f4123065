/*
 * Flattens what the backend says of a person into the record that the session stores. The booking
 * flags and the contact data are worked out here once, and the whole answer goes along under
 * `MyInfo`.
 */
import type { AccountRecord, PersonInfo } from '~/services/methods/account'

/** The one place where the signed-in user's record is written. */
export function accountRecord(person: PersonInfo, face: string): AccountRecord {
  const { Account, Company, Information, CustomerPermission } = person
  // The key must match exactly; a person without permissions or without a list of them simply has
  // no right.
  const has = (right: string) =>
    CustomerPermission?.DataAccessPermissions?.some(({ SysKey }) => SysKey === right) ?? false
  // Colleagues who were entered in the app may have an "Email" or a "Phone".
  const contact = (name: string) =>
    (person.Annts?.find(({ Name }) => Name === name) ?? person.Annts?.find(({ Name }) => Name?.toUpperCase() === name))
      ?.Value ?? ''
  // `Tel` uses `||`, so an empty mobile number gives way to the account's email. `UserImage`
  // stands after the spread, so `face` replaces an image that `person` brought along.
  return {
    Account: Account.AccountNo,
    CorpCode: Company.CompanyCode,
    CorpName: Company.CompanyName,
    DeptCode: Company.DepartmentCode,
    DeptName: Company.DepartmentName,
    EmpCode: Account.PersonCode,
    EmpName: Information.FullName,
    FirstNameEn: Information.FirstNameEn,
    LastNameEn: Information.LastNameEn,
    Sex: Information.Sex,
    Email: contact('EMAIL'),
    Phone: contact('PHONE'),
    Tel: Account.Mobile || Account.Email || '',
    PolicyDetail: person.PolicyDetail,
    Permission: CustomerPermission,
    IsWait: has('Order_Self'),
    IsTrain: has('ProductBooking_Train'),
    IsHotel: has('ProductBooking_Hotel'),
    CompanyApproveTypeID: Information.CompanyApproveTypeID,
    MyInfo: { Result: { ...person, UserImage: face }, UserImage: face },
    Sign: Account.Sign,
    OpenId: '',
  }
}
