import { makeAutoObservable, runInAction } from 'mobx'
import { isEnglishName } from '~/components/travellers/EditedTraveller'
import { showModal, showNotice } from '~/platform/dialog'
import { AccountServices } from '~/services/account/account'
import { isPhone } from '~/services/account/contacts'
import { EmployeeInfo, readEmployee } from '~/services/company/company'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { mapReply, type Reply, together } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { getBirthdayFromIdCard, getSexFromIdCard } from '~/services/core/values/identityNumber'
import type { RequestOf } from '~/services/methods'
import type { CertificateType, ClientMan, CostCenterRecord, DepartmentRecord } from '~/services/methods/company'
import type { Nationality } from '~/services/methods/places'
import type { CustomerApproveRule, PolicyDetail } from '~/services/methods/policy'

interface NewProof {
  type?: CertificateType
  number: string
  endDate: string
}

interface NewCard {
  Name: string
  Value: string
}

interface NewEmployee {
  Name: string
  LastNameEn: string
  FirstNameEn: string
  Sex: ClientMan['Sex']
  Birthday: string
  /** The employee's number in the company's own books. */
  ThirdPartyID: string
  phone: string
  areaCode: string
  email: string
  country: Pick<Nationality, 'Code' | 'CName'>
  department?: DepartmentRecord
  policy?: Pick<PolicyDetail, 'PolicyID' | 'PolicyName'>
  approveRule?: Pick<CustomerApproveRule, 'ID' | 'Name'>
  costCenter?: CostCenterRecord
  role?: { ID: number; RoleName: string }
  proofs: NewProof[]
  cards: NewCard[]
}

type NewEmployeeRequest = RequestOf<'QelApi.CRM.InsertClientManInfo'>

interface NewAccount {
  Phone: string
  Email: string
  PassWord: string
  RePassWord: string
}

/** The form does not ask for these; the first document and the first card are sent with them all the same. */
const notAsked = { Issuer: null, IssuerDate: null, StartDate: null }

const newProof = (): NewProof => ({ number: '', endDate: '' })
const newCard = (): NewCard => ({ Name: '', Value: '' })
const newEmployee = (): NewEmployee => ({
  Name: '',
  LastNameEn: '',
  FirstNameEn: '',
  Sex: 'Male',
  Birthday: '',
  ThirdPartyID: '',
  phone: '',
  areaCode: '86',
  email: '',
  country: { Code: 'CN', CName: '中国' },
  proofs: [newProof()],
  cards: [newCard()],
})

/** The new colleague, where the creation has stayed without an answer. */
async function findEmployee({
  CompanyCode,
  DepartmentCode,
  Name,
  Annts,
}: ClientMan): Promise<Reply<string | undefined>> {
  const phone = Annts?.find((own) => isPhone(own.Name))?.Value
  const asked = { CompanyCode, DepartmentCode, Condition: Name, PageSize: 100, PageCount: 1 }
  return mapReply(
    await EmployeeInfo.getList(asked),
    ({ EmployeeInfos }) =>
      EmployeeInfos?.find(
        (employee) =>
          employee.PersonName === Name &&
          employee.Annts?.some((contact) => isPhone(contact.Name) && contact.Value === phone),
      )?.PersonCode,
  )
}

/** The login account under that number or address, if it is the employee's. */
async function findAccount(person: string, { Phone, Email }: NewAccount): Promise<Reply<string | undefined>> {
  const asked = { OrganizaType: 'US4', Source: 'forgetpw', ...(Phone ? { Phone } : { Email }) } as const
  const replies = await together({ employee: readEmployee(person), known: AccountServices.CheckAccountByPhone(asked) })
  return mapReply(replies, ({ employee: { AccountCode }, known }) =>
    AccountCode && AccountCode === known.UserCode ? AccountCode : undefined,
  )
}

const backend = {
  findEmployee,
  findAccount,
  insertClientManInfo: EmployeeInfo.insertClientManInfo,
  updateClientManInfo: EmployeeInfo.updateClientManInfo,
  establishAccount: EmployeeInfo.establishAccount,
  getUserInfo: AccountInfo.getUserInfo,
  showModal,
  showNotice,
}

/** A colleague who is entered from the employee picker. What was typed lives as long as the picker. */
export class ClientManInfo {
  info = newEmployee()
  /** Set once the employee exists: another confirmation corrects their record. */
  personCode = ''
  readonly submission = new Submission(showNotice)
  /** What the employee was created or corrected with, and what was sent last. */
  #saved = ''
  #sent = ''
  #creation = new SentOnce()
  #opening = new SentOnce()
  readonly #use

  constructor(use = backend) {
    this.#use = use
    makeAutoObservable(this, { submission: false }, { autoBind: true })
  }

  /** Tickets on a passport are written in English. */
  get hasPassport(): boolean {
    return this.info.proofs.some(({ type }) => type?.TypeCode === 'PP')
  }

  change(fields: Partial<NewEmployee>): void {
    Object.assign(this.info, fields)
  }

  addProof(): void {
    this.info.proofs.push(newProof())
  }

  removeProof(proof: NewProof): void {
    this.info.proofs = this.info.proofs.filter((other) => other !== proof)
  }

  chooseProofType(proof: NewProof, type: CertificateType): void {
    if (this.info.proofs.some((other) => other.type?.TypeCode === type.TypeCode)) {
      void this.#use.showNotice('不能添加重复的证件')
      return
    }
    proof.type = type
    // The number may have been typed first.
    this.setProofNumber(proof, proof.number)
  }

  /** A whole identity number tells birthday and sex. */
  setProofNumber(proof: NewProof, number: string): void {
    proof.number = number
    if (proof.type?.TypeCode !== 'ID' || number.length !== 18) return
    this.info.Birthday = getBirthdayFromIdCard(number) || this.info.Birthday
    const sex = getSexFromIdCard(number)
    if (sex !== undefined) this.info.Sex = sex === 0 ? 'Female' : 'Male'
  }

  setEndDate(proof: NewProof, date: string): void {
    proof.endDate = date
  }

  addCard(): void {
    this.info.cards.push(newCard())
  }

  removeCard(card: NewCard): void {
    this.info.cards = this.info.cards.filter((other) => other !== card)
  }

  changeCard(card: NewCard, fields: Partial<NewCard>): void {
    Object.assign(card, fields)
  }

  /** Creates the employee, or corrects the one created before. */
  async save(): Promise<boolean> {
    const request = this.#request()
    const text = JSON.stringify(request)
    if (text === this.#saved) return true
    if (!this.personCode) {
      const created = await this.submission.run('保存中...', () => this.#create(request, text))
      if (!created) return false
      runInAction(() => {
        this.personCode = created.value
      })
      this.#saved = this.#sent
      // An employee who was found after a lost answer has the record that was typed then: what has changed since is
      // saved now.
      return this.save()
    }
    const corrected = await this.submission.run('保存中...', () =>
      this.#use.updateClientManInfo({
        ...request,
        Person: this.personCode,
        operationLogRemark: '更新员工信息--src-stores-staff-add',
        operationLogAction: '更新',
        operationLogBusinessType: '更新员工信息',
      }),
    )
    if (corrected) this.#saved = text
    return corrected !== undefined
  }

  /** Opens the login account of the employee. The passwords are kept nowhere. */
  async establishAccount(account: NewAccount): Promise<boolean> {
    const { personCode } = this
    const open = () =>
      this.#use.establishAccount({
        ...account,
        OperateId: null,
        LoginName: null,
        MemeberCardNo: null,
        Phone: account.Phone || null,
        Email: account.Email || null,
        PersonCode: personCode,
        OperateID: this.#use.getUserInfo()?.Account ?? '',
        IP: '127.0.0.1',
        operationLogRemark: '新增第三方客户(账号)信息--src-stores-staff-add',
        operationLogAction: '新增',
        operationLogBusinessType: '新增第三方客户(账号)信息',
      })
    const reply = await this.submission.run('开通中...', () =>
      this.#opening.send<unknown>(account, open, () => this.#use.findAccount(personCode, account)),
    )
    if (reply) await this.#use.showNotice('您已成功开通账号')
    return reply !== undefined
  }

  /**
   * Whether the form may close: not while it is being sent. Users are asked when the new colleague has no account yet, or
   * may be there; the form is then emptied, so that the next colleague does not overwrite this one.
   */
  async leave(): Promise<boolean> {
    if (this.submission.isRunning) return false
    if (!this.personCode && !this.#creation.isInDoubt) return true
    const content = `员工${this.personCode ? '已新增，但' : '可能已新增，'}尚未开通账号，确定离开吗？`
    if (!(await this.#use.showModal({ content }))) return false
    runInAction(() => {
      this.info = newEmployee()
      this.personCode = ''
    })
    this.#saved = ''
    this.#creation = new SentOnce()
    this.#opening = new SentOnce()
    return true
  }

  /** Answers the person code of the new employee. */
  #create(request: NewEmployeeRequest, text: string): Promise<Reply<string>> {
    return this.#creation.send(
      // What has changed since is saved as a correction.
      undefined,
      async () => {
        this.#sent = text
        const reply = await this.#use.insertClientManInfo({
          ...request,
          operationLogRemark: '新增客户(人员资料)--src-stores-staff-add',
          operationLogAction: '新增',
          operationLogBusinessType: '新增客户(人员资料)',
        })
        return mapReply(reply, ({ PersonCode }) => PersonCode)
      },
      () => this.#use.findEmployee(request.ClientMan),
    )
  }

  #request(): NewEmployeeRequest {
    const {
      phone,
      areaCode,
      email,
      country,
      department,
      policy,
      approveRule,
      costCenter,
      role,
      proofs,
      cards,
      ...man
    } = this.info
    const user = this.#use.getUserInfo()
    const ClientMan: ClientMan = {
      ...man,
      LoginName: null,
      PassWord: null,
      WorkGroup: null,
      Position: null,
      Addrs: null,
      // A name that was refused may be left in a row that went with its passport.
      LastNameEn: (isEnglishName(man.LastNameEn) && man.LastNameEn) || null,
      FirstNameEn: (isEnglishName(man.FirstNameEn) && man.FirstNameEn) || null,
      ThirdPartyID: man.ThirdPartyID || null,
      OperateID: user?.Account ?? '',
      CompanyCode: user?.CorpCode ?? '',
      DepartmentCode: department?.DepartmentCode ?? '',
      DepartmentInfo: department?.NameCn,
      Nationality: country.Code,
      NationalityName: country.CName,
      CostCenterID: costCenter?.CostID,
      CostCenterInfo: costCenter?.CostName,
      PolicyID: policy?.PolicyID ?? null,
      Annts: [
        { Name: 'PHONE', Value: phone, IsOpen: null, FuncRequired: null, CountryAreaCode: areaCode },
        { Name: 'Email', Value: email, IsOpen: null, FuncRequired: null },
      ],
      Proofs: proofs.map(({ type, number, endDate }, index) => ({
        Name: type?.TypeCode ?? '',
        Value: number,
        ...(index === 0 && notAsked),
        // The form has no row for the end date of an identity card: one that was chosen under another type does not
        // belong to it.
        EndDate: (type?.TypeCode !== 'ID' && endDate) || null,
      })),
      Milescards: cards.map(({ Name, Value }, index) => ({
        Name: Name || null,
        Value: Value || null,
        ...(index === 0 && notAsked),
        EndDate: null,
      })),
    }
    return { RoleID: role ? [role.ID] : [], ApproveID: approveRule?.ID ?? null, ClientMan }
  }
}
