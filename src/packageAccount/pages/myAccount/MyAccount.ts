import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showLoading } from '~/platform/overlay'
import { uploadPersonInfo } from '~/services/account/profile'
import { tell } from '~/services/account/tell'
import { type DepartmentOption, getDepartmentInfo } from '~/services/company/departments'
import { AskedRows } from '~/services/core/async/AskedRows'
import { Submission } from '~/services/core/async/Submission'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { signOut } from '~/services/core/session/endSession'
import { storedCompanies } from '~/services/core/session/storedCompanies'
import type { AccountRecord } from '~/services/methods/account'
import { uploadAvatar } from './uploadAvatar'

type Draft = Partial<
  Pick<AccountRecord, 'EmpName' | 'LastNameEn' | 'FirstNameEn' | 'Sex' | 'Phone' | 'Email' | 'DeptCode' | 'DeptName'>
>

/** The record with the user's changes. It holds names and department in two places: both are changed. */
function withDraft(record: AccountRecord, draft: Draft): AccountRecord {
  const changed = { ...record, ...draft }
  const { EmpName, LastNameEn, FirstNameEn, Sex, DeptCode, DeptName } = changed
  const { Information, Company } = record.MyInfo.Result
  const Result = {
    ...record.MyInfo.Result,
    Information: { ...Information, FullName: EmpName, LastNameEn, FirstNameEn, Sex },
    Company: { ...Company, DepartmentCode: DeptCode, DepartmentName: DeptName },
  }
  return { ...changed, MyInfo: { ...record.MyInfo, Result } }
}

/** The user's profile: the stored record, and beside it the changes that are not saved yet. */
export class MyAccount {
  user: AccountRecord
  draft: Draft = {}
  /** The popup of the companies is open. */
  changeCompany = false
  readonly companyList = storedCompanies()
  readonly departments = new AskedRows<DepartmentOption>()
  readonly #submission = new Submission(tell)

  constructor(user: AccountRecord) {
    this.user = user
    makeAutoObservable(
      this,
      { user: observableRef, draft: observableRef, companyList: false, departments: false },
      { autoBind: true },
    )
  }

  /** What the form shows. Phone number and e-mail address begin empty: the known ones are only hinted at. */
  get shown(): AccountRecord {
    return { ...this.user, Phone: '', Email: '', ...this.draft }
  }

  get departmentName(): string {
    const { DeptCode, DeptName } = this.shown
    return this.departments.rows.find(({ value }) => value === DeptCode)?.NameCn ?? DeptName
  }

  askDepartments() {
    return getDepartmentInfo(this.user.CorpCode)
  }

  /** Reads the record again: pages that were opened from here change it too. */
  readUser(): void {
    this.user = AccountInfo.getUserInfo() ?? this.user
  }

  change(fields: Draft): void {
    this.draft = { ...this.draft, ...fields }
  }

  showCompanies(isOpen: boolean): void {
    this.changeCompany = isOpen
  }

  async save(): Promise<void> {
    const { draft } = this
    const send = () => uploadPersonInfo((record) => withDraft(record, draft))
    const isSaved = await this.#submission.run('保存中...', send)
    this.readUser()
    if (!isSaved) return
    runInAction(() => {
      this.draft = {}
    })
    tell('修改成功！')
  }

  async setHeadImg(file: Blob): Promise<void> {
    if (!(await this.#submission.run('判断上传文件类型...', () => uploadAvatar(this.user.Account, file)))) return
    this.readUser()
    tell('头像更换成功！')
  }

  async logout(): Promise<void> {
    showLoading({ title: '请稍等...' })
    await signOut()
  }
}
