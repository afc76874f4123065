import { aside } from '~/services/core/async/aside'
import { lookFor } from '~/services/core/async/lookFor'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { isEmail, isMobile } from '~/services/core/values/checks'
import type { AccountRecord, PersonContact } from '~/services/methods/account'
import { isKind, withEntry } from './contacts'
import { LoginUtil } from './LoginUtil'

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

/** Changes one phone number or e-mail address. All others stay as they are, and so do contacts of other kinds. */
const changeContact = (
  contacts: readonly PersonContact[] | null | undefined,
  kind: 'PHONE' | 'EMAIL',
  before: string,
  now: string,
) =>
  withEntry(
    contacts,
    ({ Name, Value }) => isKind(Name, kind) && Value === before,
    (contact) => ({ Name: kind, ...contact, Value: now }),
  )

/** An emptied phone number or e-mail address is no change: the old one stays. */
function edit(before: AccountRecord, change: (record: AccountRecord) => AccountRecord): Reply<AccountRecord> {
  const record = change(before)
  const Phone = record.Phone || before.Phone
  const Email = record.Email || before.Email
  if (Phone !== before.Phone && !isMobile(Phone)) return refused('输入手机号不正确')
  if (Email !== before.Email && !isEmail(Email)) return refused('输入邮箱不正确')
  if (!record.EmpName?.trim()) return refused('姓名不能为空，请查看确认！')
  let { Annts } = record.MyInfo.Result
  if (Phone !== before.Phone) Annts = changeContact(Annts, 'PHONE', before.Phone, Phone)
  if (Email !== before.Email) Annts = changeContact(Annts, 'EMAIL', before.Email, Email)
  return answered({
    ...record,
    Phone,
    Email,
    MyInfo: { ...record.MyInfo, Result: { ...record.MyInfo.Result, Annts } },
  })
}

function updateOf({ EmpName, PolicyDetail, MyInfo }: AccountRecord) {
  const { Account, Company, Information, Annts, Milescards, Proofs, CostDetail } = MyInfo.Result
  return {
    Person: Account.PersonCode,
    ClientMan: {
      OperateID: Account.AccountNo,
      CompanyCode: Company.CompanyCode,
      DepartmentCode: Company.DepartmentCode,
      Name: EmpName,
      // Invited colleagues have never been asked.
      Sex: Information.Sex ? (Information.Sex === 'F' ? 'Female' : 'Male') : undefined,
      Birthday: Information.Birthday,
      Annts: Annts ?? [],
      Milescards,
      Proofs,
      CostCenterID: CostDetail?.CostID,
      PolicyID: PolicyDetail?.PolicyID,
      LastNameEn: Information.LastNameEn,
      FirstNameEn: Information.FirstNameEn,
      PetName: Information.NickName,
      ThirdPartyID: Company.ThirdPartyID,
    },
  } as const
}

/** Days may come back with a time. */
const textOf = (record: AccountRecord) => JSON.stringify(updateOf(record)).replaceAll('T00:00:00', '')

const isSaved = (record: AccountRecord, change: (record: AccountRecord) => AccountRecord): boolean => {
  const changed = edit(record, change)
  return changed.ok && textOf(changed.value) === textOf(record)
}

/**
 * Saves what the signed-in user changes in their record, first with the backend, then for the other pages. The backend
 * takes only whole records. `change` is made to the one that holds now: other phones and the company write it too.
 */
export async function uploadPersonInfo(
  change: (record: AccountRecord) => AccountRecord,
  edited: keyof typeof edits = 'profile',
): Promise<Reply<unknown>> {
  const user = AccountInfo.getUserInfo()
  if (!user) return refused('登录信息已过期，请重新登录')
  const typed = edit(user, change)
  if (!typed.ok) return typed

  const tappedAt = Date.now()
  const read = () => LoginUtil.uploadAccountInfo(user.EmpCode, user.Account)
  const before = await read()
  if (!before.ok) return before
  const changed = edit(before.value, change)
  if (!changed.ok) return changed
  const reply = await ServingClient.execute('QelApi.CRM.UpdateClientManInfo', {
    ...updateOf(changed.value),
    ...edits[edited],
  })
  if (reply.ok) {
    // The backend may have changed more, such as the rights in another department.
    const now = await aside(read())
    const kept = now ? edit(now, change) : changed
    AccountInfo.setUserInfo(kept.ok ? kept.value : changed.value)
  }
  if (reply.ok || reply.failure !== 'unreachable') return reply
  // The answer is lost: the record tells whether the request has arrived.
  return lookFor(async () => mapReply(await read(), (now) => (isSaved(now, change) ? now : undefined)), tappedAt)
}
