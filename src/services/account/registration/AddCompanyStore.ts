import { settings } from '~/platform/settings'
import { AccountServices } from '~/services/account/account'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { FastEmployeeRegistration } from '~/services/methods/account'
import type { AdviserProfile, QuestionnaireRecord, RegistrationConfig } from '~/services/methods/registration'
import { saveDataSources } from './dataSources'
import type { RegistrationForm } from './onAddCompany'
import { companyInfo, stranger } from './registration'

const hotelSources = ['ELG', 'MT', 'JJN', 'SHJ', 'HZ', 'DCH']

const explain = <T>(reply: Reply<T>, what: string): Reply<T> => (reply.ok ? reply : refused(what + reply.message))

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

  /** The same check, with a reason that names it. */
  async onValidateCaptcha(phone: string, code: string): Promise<Reply<null>> {
    return explain(await AddCompanyStore.onUserLoginBySecurityCode(phone, code), '验证码验证失败：')
  },

  /** Answers the new company's code. */
  async onFastRegitCompany(form: RegistrationForm): Promise<Reply<string>> {
    const reply = await companyInfo.fastcreateRegitCompany({
      Email: form.email ?? '',
      CompanyName: form.companyName,
      UserName: form.userName,
      Phone: form.phone,
      Pwd: form.pwd,
      ShareCode: form.sharaCode,
    })
    if (!reply.ok) return explain(reply, '注册公司失败！失败原因：')
    const { CompanyCode } = reply.value
    const company = { code: CompanyCode, name: form.companyName }
    await saveDataSources(company, hotelSources, settings.registrationOperatorCode)
    return answered(CompanyCode)
  },

  /** Answers an access token that signs the new colleague in. */
  async onFastRegitEmployee(employee: FastEmployeeRegistration): Promise<Reply<string>> {
    const reply = await AccountServices.FastRegitEmployee(employee, stranger)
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

  /** Answers the service number. */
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
