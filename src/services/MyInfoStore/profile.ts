/*
 * Saves an edited account record in the order check, send, store. The edited record is compared
 * with the stored one, so that only a phone or e-mail that differs is checked and written into the
 * contact list. That list goes to the backend with the other fields, and the stored record is
 * replaced only after an ok reply: a failed save leaves it as it was.
 */
import { AccountInfo } from '~/services/AccountInfo'
import { isEmail, isMobile } from '~/services/checks'
import { EmployeeInfo } from '~/services/company'
import type { AccountRecord, PersonContact } from '~/services/methods/account'
import { type Reply, refused } from '~/services/reply'

/** The contacts with one of them changed; all others stay, also further ones of its kind. */
export function changeContact(contacts: PersonContact[], name: PersonContact['Name'], value: string): PersonContact[] {
  const changed = { Name: name, Value: value }
  // Stored names match in upper or lower case, but `name` itself must be in capitals. Without a
  // match the index is -1 and the contact is appended.
  const index = contacts.findIndex(({ Name }) => Name.toUpperCase() === name)
  return index < 0 ? [...contacts, changed] : contacts.map((contact, place) => (place === index ? changed : contact))
}

/** What keeps a profile from being saved. */
function problemOf(record: AccountRecord, before: AccountRecord): string | undefined {
  // A value equal to the stored one passes unchecked, so an old number in an odd form does not
  // block a change of the name.
  if (record.Phone && record.Phone !== before.Phone && !isMobile(record.Phone)) return '输入手机号不正确'
  if (record.Email && record.Email !== before.Email && !isEmail(record.Email)) return '输入邮箱不正确'
  if (!record.EmpName?.trim()) return '姓名不能为空，请查看确认！'
  return undefined
}

/** Saves what the signed-in user has changed in his record, first with the backend, then for the other pages. */
export async function uploadPersonInfo(record: AccountRecord): Promise<Reply<null>> {
  const before = AccountInfo.getUserInfo()
  if (!before) return refused('登录信息已过期，请重新登录')
  const problem = problemOf(record, before)
  if (problem) return refused(problem)

  const person = record.MyInfo.Result
  let contacts = person.Annts ?? []
  // `changeContact` returns a new array, so the list inside `record` stays untouched while the
  // request is under way.
  if (record.Phone && record.Phone !== before.Phone) contacts = changeContact(contacts, 'PHONE', record.Phone)
  if (record.Email && record.Email !== before.Email) contacts = changeContact(contacts, 'EMAIL', record.Email)

  const { Account, Company, Information } = person
  const reply = await EmployeeInfo.updateClientManInfo({
    Person: Account.PersonCode,
    ClientMan: {
      OperateID: Account.AccountNo,
      CompanyCode: Company.CompanyCode,
      DepartmentCode: Company.DepartmentCode,
      Name: record.EmpName,
      Sex: Information.Sex === 'F' ? 'Female' : 'Male',
      Birthday: Information.Birthday,
      Annts: contacts,
      Milescards: person.Milescards,
      Proofs: person.Proofs,
      CostCenterID: person.CostDetail?.CostID,
      PolicyID: record.PolicyDetail?.PolicyID,
      LastNameEn: Information.LastNameEn,
      FirstNameEn: Information.FirstNameEn,
      PetName: Information.NickName,
      ThirdPartyID: Company.ThirdPartyID,
    },
    operationLogRemark: '修改上传个人数据-src-store-myInfoStore',
    operationLogBusinessType: '我的页面-修改上传个人数据',
    operationLogAction: '更新',
  })
  if (reply.ok) {
    // `record` still carries the old contacts; without this the next save would start from them
    // and send them back.
    const Result = { ...person, Annts: contacts }
    AccountInfo.setUserInfo({ ...record, MyInfo: { ...record.MyInfo, Result } })
  }
  return reply
}
