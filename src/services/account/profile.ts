import { type Reply, refused } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { isEmail, isMobile } from '~/services/core/values/checks'
import type { AccountRecord, PersonContact } from '~/services/methods/account'
import { withEntry } from './contacts'

/** What the operation log calls the parts of the record that have a page of their own. */
const edits = {
  profile: {
    operationLogRemark: '修改上传个人数据-src-store-myInfoStore',
    operationLogBusinessType: '我的页面-修改上传个人数据',
    operationLogAction: '更新',
  },
  documents: {
    operationLogRemark: '上传证件信息-src-store-myInfoStore',
    operationLogBusinessType: '我的页面-上传证件信息',
    operationLogAction: '上传证件',
  },
  airlineCards: {
    operationLogRemark: '更新航司卡号-src-store-myInfoStore',
    operationLogBusinessType: '我的页面-更新航司卡号',
    operationLogAction: '更新',
  },
}

/** Further numbers and addresses stay as they are, and so do contacts of other kinds. */
const changeContact = (contacts: PersonContact[] | undefined, kind: 'PHONE' | 'EMAIL', before: string, now: string) =>
  withEntry(
    contacts,
    ({ Name, Value }) => Name.toUpperCase() === kind && Value === before,
    (contact) => ({ Name: kind, ...contact, Value: now }),
  )

/**
 * Saves what the signed-in user has changed in his record, first with the backend, then for the other pages. An emptied
 * phone number or e-mail address is no change: the old one stays.
 */
export async function uploadPersonInfo(
  record: AccountRecord,
  edited: keyof typeof edits = 'profile',
): Promise<Reply<null>> {
  const before = AccountInfo.getUserInfo()
  if (!before) return refused('登录信息已过期，请重新登录')
  const Phone = record.Phone || before.Phone
  const Email = record.Email || before.Email
  if (Phone !== before.Phone && !isMobile(Phone)) return refused('输入手机号不正确')
  if (Email !== before.Email && !isEmail(Email)) return refused('输入邮箱不正确')
  if (!record.EmpName?.trim()) return refused('姓名不能为空，请查看确认！')

  const person = record.MyInfo.Result
  let Annts = person.Annts ?? []
  if (Phone !== before.Phone) Annts = changeContact(Annts, 'PHONE', before.Phone, Phone)
  if (Email !== before.Email) Annts = changeContact(Annts, 'EMAIL', before.Email, Email)

  const { Account, Company, Information } = person
  const reply = await ServingClient.execute('QelApi.CRM.UpdateClientManInfo', {
    Person: Account.PersonCode,
    ClientMan: {
      OperateID: Account.AccountNo,
      CompanyCode: Company.CompanyCode,
      DepartmentCode: Company.DepartmentCode,
      Name: record.EmpName,
      Sex: Information.Sex === 'F' ? 'Female' : 'Male',
      Birthday: Information.Birthday,
      Annts,
      Milescards: person.Milescards,
      Proofs: person.Proofs,
      CostCenterID: person.CostDetail?.CostID,
      PolicyID: record.PolicyDetail?.PolicyID,
      LastNameEn: Information.LastNameEn,
      FirstNameEn: Information.FirstNameEn,
      PetName: Information.NickName,
      ThirdPartyID: Company.ThirdPartyID,
    },
    ...edits[edited],
  })
  if (reply.ok) {
    AccountInfo.setUserInfo({ ...record, Phone, Email, MyInfo: { ...record.MyInfo, Result: { ...person, Annts } } })
  }
  return reply
}
