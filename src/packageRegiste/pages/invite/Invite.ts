import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { PhoneProof } from '~/components/account/PhoneProof'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { AddCompanyStore } from '~/services/account/registration/AddCompanyStore'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { answered, refused } from '~/services/core/backend/reply'
import { loginPage } from '~/services/core/routes'
import { newGuid } from '~/services/core/values/Guid'
import type { FastEmployeeRegistration } from '~/services/methods/account'
import type { RegistrationConfig } from '~/services/methods/registration'

/** A password of all four kinds of characters that nobody ever sees: its owner signs in by token, later by code. */
const unknownPassword = () => `Aa1!${newGuid().replaceAll('-', '').slice(-16)}`

/** Registers somebody as an employee of the company that has invited them. */
export class Invite {
  /** The company of the invitation, and what a new employee gets there. */
  companyDetail?: RegistrationConfig
  /** Why the invitation cannot be shown; empty while it is read. */
  failure = ''
  canRetry = false
  userName = ''
  readonly proof = new PhoneProof()
  readonly #id = Number.parseInt(currentPage().query.id ?? '', 10)
  readonly #password = settings.inviteeInitialPassword || unknownPassword()
  readonly #once = new SentOnce()
  readonly #submission = new Submission()

  constructor() {
    makeAutoObservable(this, { companyDetail: observableRef, proof: false }, { autoBind: true })
  }

  setUserName(text: string): void {
    this.userName = text
  }

  async onLoadCompany(): Promise<void> {
    this.failure = ''
    const reply = Number.isNaN(this.#id) ? answered(undefined) : await AddCompanyStore.onCompanyRegisConfig(this.#id)
    runInAction(() => {
      this.companyDetail = reply.ok ? reply.value : undefined
      this.canRetry = !reply.ok
      if (!reply.ok) this.failure = reply.message
      else if (!reply.value) this.failure = '邀请链接无效，请联系邀请人重新获取'
    })
  }

  /** The first thing that is missing, in the order of the form; empty when nothing is. */
  get #fault(): string {
    if (!this.userName.trim()) return '用户名为空'
    return this.proof.fault || (this.proof.verification.vercode ? '' : '验证码为空！')
  }

  async register(): Promise<void> {
    if (this.#fault) return showToast({ title: this.#fault })
    const token = await this.#submission.run('加载中', async () => {
      if (!this.companyDetail) await this.onLoadCompany()
      const { companyDetail, failure } = this
      return companyDetail
        ? AddCompanyStore.onFastRegitEmployee(this.#employee(companyDetail), this.#once)
        : refused(failure)
    })
    // The login page signs the new employee in with the token, and takes it out of the address.
    if (token) redirectTo({ url: pageUrl(loginPage, { token: token.value }) })
  }

  #employee(company: RegistrationConfig): FastEmployeeRegistration {
    return {
      ApproveID: company.ApproveID,
      RoleID: [company.RoleID],
      ClientMan: {
        Birthday: null,
        CompanyCode: company.CompanyCode,
        CostCenterID: company.CostCenterID,
        DepartmentCode: company.DepartmentCode,
        Name: this.userName.trim(),
        OperateID: company.UserCode,
        PolicyID: company.PolicyID,
        Proofs: null,
        Annts: [{ IsOpen: true, Name: 'PHONE', Value: this.proof.phone }],
        Milescards: null,
        Password: this.#password,
        operationLogRemark: 'src-pc-components-management-employeeEdit',
        operationLogBusinessType: '员工信息',
        operationLogAction: '新增',
      },
      IsLogin: true,
      verifiCode: this.proof.verification.vercode,
    }
  }

  goToLogin(): void {
    redirectTo({ url: loginPage })
  }
}
