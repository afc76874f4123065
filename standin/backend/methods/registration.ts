import { answerAnybody, refuse } from '../answer'
import { checkCode } from '../codes'
import { codesOf } from '../lists'
import { decryptPassword } from '../password'
import { accountsOf } from '../people'
import type { World } from '../world'

answerAnybody('QelApi.SystemSecurity.ValidateCaptcha', ({ LoginName, SecurityCode }, { world, ok }) => {
  checkCode(world, LoginName, SecurityCode)
  return ok(null)
})

/** A new company with the person who registered it; he manages its people. */
function addCompany(world: World, name: string): string {
  const code = `C${world.next('company', 101)}`
  const department = `${code}-1`
  world.companies.set(code, {
    code,
    name,
    signedCode: code,
    approvalType: 1,
    grade: 'V0',
    ageLimits: null,
    hasAuthorisedPayment: false,
    cash: 0,
    credit: 0,
    logo: '',
  })
  world.departments.set(department, { code: department, company: code, parent: '', name: '总经理办公室' })
  return code
}

answerAnybody('QelApi.CRM.FastRegistCompany', (asked, { world, ok, refuse }) => {
  if (accountsOf(world, asked.Phone).length > 0) return refuse('该手机号已注册，请直接登录')
  if ([...world.companies.values()].some(({ name }) => name === asked.CompanyName)) return refuse('该公司已注册')
  const company = addCompany(world, asked.CompanyName)
  const number = world.next('employee', 3001)
  world.persons.set(`U${number}`, {
    userCode: `U${number}`,
    personCode: `P${number}`,
    phone: asked.Phone,
    email: asked.Email,
    password: decryptPassword(asked.Pwd) ?? asked.Pwd,
    name: asked.UserName,
    lastNameEn: '',
    firstNameEn: '',
    nickName: '',
    isFemale: false,
    birthday: '1990-01-01',
    nationality: 'CN',
    documents: [],
    cards: [],
    picture: '',
    company,
    department: `${company}-1`,
    role: 3,
    policy: null,
    costCentre: 1,
    approvalRule: 22,
    partnerIds: [],
    isCancelled: false,
  })
  return ok({ CompanyCode: company })
})
answerAnybody('QelApi.Tundral.SaveOffice2DataSource', (_, { ok }) => ok(null))
answerAnybody('QelApi.Tundral.SaveOffice2DataSourceServing', (_, { ok }) => ok(null))

answerAnybody('QelApi.ThirdParty.AI.OCRBusinessCard', (_, { ok }) =>
  ok({ BusinessCardInfo: { CompanyName: '苏州汀栎自动化设备有限公司', Name: '夏知远', Phone: '13900001234' } }),
)

answerAnybody('QelApi.Qel.EnterpriseQuestionnaire', (answers, { world, ok }) => {
  const code = `QN${world.next('questionnaire', 501)}`
  const { CompanyName, UserName, Phone } = answers
  world.questionnaires.set(code, { CompanyName, UserName, Phone })
  return ok({ Code: code })
})
answerAnybody('QelApi.Qel.EnterpriseQuestionnaireGet', ({ Code }, { world, ok }) =>
  ok({ questionnaire: world.questionnaires.get(Code) ?? refuse('问卷不存在') }),
)

answerAnybody('QelApi.CRM.AccountInfoByUserCode', (asked, { world, ok }) => {
  const codes = codesOf(
    'ShareCode' in asked && asked.ShareCode ? asked.ShareCode : (asked as { UserCodes: string }).UserCodes,
  )
  return ok({
    AccountInfos: world.advisers
      .filter(({ userCode }) => codes.includes(userCode))
      .map(({ userCode, name, phone }) => ({
        PersonName: name,
        UserCode: userCode,
        CompanyCode: 'QEL',
        WeChatQRCodeURL: `/${userCode}-qr.png`,
        UserLogo: `/${userCode}.png`,
        Phone: phone,
        Introductionurl: '',
      })),
  })
})

/** The invitation that a company's link names: what the new colleague gets. */
answerAnybody('QelApi.CRM.QELCompanyRegisConfigbyCondition', ({ ID }, { world, ok }) => {
  const company = Number(ID) === 1 ? world.companies.get('C01') : undefined
  return ok({
    List: company
      ? [
          {
            Title: `欢迎加入${company.name}`,
            CompanyName: company.name,
            CompanyCode: company.code,
            DepartmentCode: 'D9',
            CostCenterID: 3,
            PolicyID: 11,
            ApproveID: 21,
            RoleID: 1,
            UserCode: 'U1003',
          },
        ]
      : [],
  })
})
