import { AccountServices } from '~/services/account/account'
import { PATIENCE } from '~/services/core/async/aside'
import { SentOnce } from '~/services/core/async/SentOnce'
import { within } from '~/services/core/async/within'
import { withoutResult } from '~/services/core/backend/readReply'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { FastEmployeeRegistration } from '~/services/methods/account'
import type { AdviserProfile, QuestionnaireRecord, RegistrationConfig } from '~/services/methods/registration'
import { completeCompany, FLIGHTS } from './dataSources'
import { findCompany, findEmployee } from './madeAccounts'
import { type NewCompany, newCompany } from './newCompany'
import type { RegistrationForm } from './onAddCompany'
import { companyInfo, stranger } from './registration'

const sources = [FLIGHTS, 'ELG', 'MT', 'JJN', 'SHJ', 'HZ', 'DCH']

const explain = <T>(reply: Reply<T>, what: string): Reply<T> =>
  reply.ok || reply.failure === 'unreachable' || !reply.message ? reply : refused(what + reply.message)

function missingText(missing: readonly string[]): string {
  const kinds = new Set(missing.map((source) => (source === FLIGHTS ? '机票' : '酒店')))
  return kinds.size > 0 ? `${[...kinds].join('、')}预订尚未全部开通，登录后将自动继续开通。` : ''
}

/** How companies and their people get accounts by themselves. Nobody is signed in while they do. */
export const AddCompanyStore = {
  async onSendVerifiCode(phone: string): Promise<Reply<null>> {
    return explain(await AccountServices.SendGenerateCaptcha({ Account: phone }, stranger), '验证码发送失败：')
  },

  /** Whether the code is the one that was sent to the phone. */
  onUserLoginBySecurityCode(phone: string, code: string): Promise<Reply<null>> {
    const asked = { LoginModeID: 2, LoginName: phone, SecurityCode: code, LoginIp: '', OrganizaType: 'US4' } as const
    return companyInfo.userLoginBySecurityCode(asked)
  },

  /** Checks the same code; a refusal says that it was the code that failed. */
  async onValidateCaptcha(phone: string, code: string): Promise<Reply<null>> {
    return explain(await AddCompanyStore.onUserLoginBySecurityCode(phone, code), '验证码验证失败：')
  },

  /** Registers a company and answers its code, with a message where the company lacks something. */
  async onFastRegitCompany(form: RegistrationForm): Promise<Reply<string>> {
    const { companyName: name, phone } = form
    const known = newCompany.get(phone)
    // A company that is there does not keep its founder from another one.
    const earlier = known?.code && known.name !== name ? undefined : known
    const once = new SentOnce(earlier && (() => findCompany(phone, form.pwd, earlier.name)))
    let company: NewCompany = earlier ?? { name, missing: sources }
    const post = async () => {
      // The phone keeps the company before the request is sent: the page may be gone when the answer comes.
      company = { name, missing: sources }
      newCompany.keep(phone, company)
      const reply = await companyInfo.fastcreateRegitCompany({
        Email: form.email ?? '',
        CompanyName: name,
        UserName: form.userName,
        Phone: phone,
        Pwd: form.pwd,
        ShareCode: form.sharaCode,
      })
      if (!reply.ok) return reply
      company.code = reply.value.CompanyCode
      // Whatever else the answer says: without its code nobody knows whether there is a company.
      return company.code ? reply : withoutResult('outcome', '')
    }
    const entered = name === earlier?.name ? undefined : name
    const reply = await once.send<{ CompanyCode: string; isNew?: () => Promise<boolean> }>(entered, post, () =>
      findCompany(phone, form.pwd, name),
    )
    if (!reply.ok) {
      if (!once.isInDoubt) newCompany.drop(phone)
      return explain(reply, '注册公司失败！失败原因：')
    }
    const { CompanyCode: code, isNew } = reply.value
    // The home page asks once more about one that was only found, where nobody knows in time whether it is new.
    const isOwn = company.code === code || (isNew && (await within(PATIENCE, isNew())))
    const missing = isOwn ? await completeCompany(phone, { ...company, code }) : company.missing
    return { ...answered(code), message: missingText(missing) }
  },

  /**
   * Answers an access token that signs the new colleague in. `once` belongs to the form, so that a second try registers
   * nobody twice.
   */
  async onFastRegitEmployee(employee: FastEmployeeRegistration, once = new SentOnce()): Promise<Reply<string>> {
    const { Annts, Password } = employee.ClientMan
    const phone = Annts[0]?.Value ?? ''
    const reply = await once.send<{ AccessToken?: string }>(
      employee.ClientMan,
      () => AccountServices.FastRegitEmployee(employee, stranger),
      () => findEmployee(phone, Password),
    )
    if (!reply.ok) return explain(reply, '员工注册失败：')
    const { AccessToken } = reply.value
    return AccessToken ? answered(AccessToken) : refused('注册成功，请返回登录页使用手机号登录')
  },

  /** What an invitation gives to whoever follows it; nothing when there is none of that number. */
  async onCompanyRegisConfig(id: number): Promise<Reply<RegistrationConfig | undefined>> {
    const reply = await companyInfo.GetCompanyRegisConfig({ PageSize: 10, PageCount: 1, ID: id })
    return mapReply(reply, ({ List }) => List?.[0])
  },

  /** Reads a business card; the picture comes as Base64. */
  async onCardRecognition(picture: string) {
    const reply = await companyInfo.cardRecognition({ ImageBase64: picture })
    return mapReply(reply, ({ BusinessCardInfo }) => BusinessCardInfo)
  },

  /** Sends the questionnaire and answers its service number. */
  async onSaveQuestionnaire(record: QuestionnaireRecord): Promise<Reply<string>> {
    const { TravelDestination, Airline, ...rest } = record
    const codes = { TravelDestination: TravelDestination.join(','), Airline: Airline.join(',') }
    const reply = await companyInfo.saveQuestionnaire({ QuestionType: null, ...rest, ...codes })
    if (!reply.ok) return reply
    return reply.value.Code ? answered(reply.value.Code) : refused(reply.message || '提交失败，请稍后重试')
  },

  async onGetQuestionnaire(code: string) {
    const reply = await companyInfo.GetQuestionnaire({ Code: code })
    return mapReply(reply, ({ questionnaire }) => questionnaire)
  },

  /** The adviser behind a share code, if there is one. */
  async onGetAccountBySharaCode(code: string): Promise<Reply<AdviserProfile | undefined>> {
    const reply = await companyInfo.sharecodeByAccount({ ShareCode: code })
    return mapReply(reply, ({ AccountInfos }) => AccountInfos?.[0])
  },

  /** A token that opens another session of the signed-in user. */
  async onCreateToken(userCode: string): Promise<Reply<string>> {
    const reply = await AccountServices.CreateAccessToken({ UserCode: userCode })
    return mapReply(reply, ({ AccessToken }) => AccessToken)
  },

  /** The full set-up of a company. It is long, and no page should load it before it is asked for. */
  async onAddCompany(form: RegistrationForm): Promise<Reply<string>> {
    return (await import('./onAddCompany')).onAddCompany(form)
  },
}
