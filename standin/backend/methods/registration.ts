/*
 * Registers companies, either in one call or step by step, and serves the requests around it:
 * questionnaires, advisers and invitations. Step by step, ClientCompanyAdd puts the company into
 * world.settingUp, the steps in between demand through inSetUp that it is there, and
 * ServiceCompanyCU takes it out again, which closes those steps for it. Both ways share addRole,
 * addRule and the check that a phone number has no account yet. The methods are registered with
 * answerAnybody and use no caller.
 */
import { checkCode } from '../rules/codes'
import { addCompany, addCostCentre, addDepartment, addPerson } from '../rules/companies'
import { decryptPassword } from '../rules/password'
import { accountsOf } from '../rules/people'
import { refuse } from '../rules/refuse'
import { granted, newcomerRights } from '../rules/rights'
import { codesOf } from '../values/lists'
import type { ApprovalRule, Role, World } from '../world/World'
import { answerAnybody } from './answer'

answerAnybody('QelApi.SystemSecurity.ValidateCaptcha', ({ LoginName, SecurityCode }, { world, ok }) => {
  checkCode(world, LoginName, SecurityCode)
  return ok(null)
})

const newCompanyCode = (world: World) => `C${world.next('company', 101)}`

/**
 * The role starts with no rights and no holders. What is returned is the stored object itself, so
 * a caller that sets rights on it changes the world.
 */
function addRole(world: World, company: string, name: string): Role {
  const role: Role = { id: world.next('role', 101), company, name, rights: [], holders: [] }
  world.roles.set(role.id, role)
  return role
}

/**
 * Callers supply company, name, conditions and approvers; the id and the two empty lists are
 * filled in here. The id is returned because that is what persons and clients refer to.
 */
function addRule(world: World, rule: Pick<ApprovalRule, 'company' | 'name' | 'conditions' | 'orders'>): number {
  const id = world.next('approval rule', 101)
  world.approvalRules.set(id, { ...rule, id, byProduct: [], applications: [] })
  return id
}

/** A new company with all that its first person needs to book; that person manages its people. */
answerAnybody('QelApi.CRM.FastRegistCompany', (asked, { world, ok, refuse }) => {
  // Checked before anything is created, so a refused registration leaves no half-made company
  // behind.
  if (accountsOf(world, asked.Phone).length > 0) return refuse('该手机号已注册，请直接登录')
  const company = newCompanyCode(world)
  addCompany(world, company, asked.CompanyName)
  // Role and rule have to exist before addPerson, which takes their ids.
  const role = addRole(world, company, '管理员')
  role.rights = granted(newcomerRights)
  const rule = addRule(world, { company, name: '无需审批', conditions: ['NoNeed'], orders: [] })
  // Department and cost centre are created while this argument is being built, so they exist once
  // addPerson runs. If decryptPassword yields nothing, the password is taken as it was sent.
  addPerson(world, {
    company,
    role: role.id,
    approvalRule: rule,
    phone: asked.Phone,
    email: asked.Email,
    password: decryptPassword(asked.Pwd) ?? asked.Pwd,
    name: asked.UserName,
    department: addDepartment(world, company, '总经理办公室'),
    costCentre: addCostCentre(world, company, '公司差旅费用'),
  })
  return ok({ CompanyCode: company })
})

// The same step by step. Cost centre, employee and account come by the methods that companies use later, too.
answerAnybody('QelApi.CRM.ClientCompanyAdd', ({ NameCn, Phone }, { world, ok, refuse }) => {
  if (accountsOf(world, Phone).length > 0) return refuse('该手机号已注册，请直接登录')
  const company = newCompanyCode(world)
  addCompany(world, company, NameCn)
  // Opens the later steps for this company; without this entry inSetUp would refuse each of them.
  world.settingUp.add(company)
  return ok({ CompanyCode: company })
})

/**
 * Returns the code itself, so it can wrap an argument in place. A missing code, an unknown company
 * and one whose set-up is finished are all refused alike.
 */
const inSetUp = (world: World, company: string | undefined): string =>
  company && world.settingUp.has(company) ? company : refuse('该公司不在注册流程中', `${company} is not being set up`)

// The administrator signs in at the agency's desktop site, not here.
answerAnybody('QelApi.CRM.QelCompAdminUserCodeUpdate', ({ CompanyCode }, { world, ok }) =>
  ok({ AccountCode: `admin-${inSetUp(world, CompanyCode)}` }),
)

answerAnybody('QelApi.CRM.ClientDepartmentAdd', ({ CompanyCode, NameCn }, { world, ok }) =>
  ok({ DepartmentCode: addDepartment(world, inSetUp(world, CompanyCode), NameCn) }),
)

answerAnybody('QelApi.SystemSecurity.RoleMTRAdd', ({ CompanyCode, RoleName }, { world, ok }) =>
  ok({ ID: addRole(world, inSetUp(world, CompanyCode), RoleName).id }),
)

// The posted numbers are those of the real backend: here any of them stand for the rights of a newcomer.
answerAnybody('QelApi.SystemSecurity.BatchAccessPermissionByRoleID', ({ RoleID, AccessPermissions }, { world, ok }) => {
  // The request names no company, so the role's own company is the one that must be in set-up.
  const role = world.roles.get(RoleID) ?? refuse('角色不存在')
  inSetUp(world, role.company)
  // An empty list takes all rights away; a list of any other length grants the same fixed set.
  role.rights = AccessPermissions.length > 0 ? granted(newcomerRights) : []
  return ok(null)
})

answerAnybody('QelApi.CRM.PolicyInsert', ({ CompanyCode, PolicyName, Content }, { world, ok }) => {
  const id = world.next('policy', 101)
  // inSetUp runs while the entry is being built, so a refusal stores no policy, though the number
  // has been used up.
  world.policies.set(id, { id, company: inSetUp(world, CompanyCode), name: PolicyName, rules: Content })
  return ok({ PolicyID: id })
})

// Conditions arrive as an object of flags and are stored as a list of names: { noNeed: true,
// other: false } becomes ['NoNeed'].
answerAnybody('QelApi.ApproveMgt.CustomerApproveCU', ({ CompanyCode, Name, Content, Roles }, { world, ok }) => {
  // Conditions are posted with a small first letter and read with a capital.
  const conditions = Object.entries(Content).flatMap(([key, isSet]) =>
    isSet ? key.replace(/^./, (letter) => letter.toUpperCase()) : [],
  )
  // SeqNr is kept as posted, neither renumbered nor sorted here.
  const orders = Roles.map(({ ID, SeqNr }) => ({ order: SeqNr, role: ID }))
  return ok({ ID: addRule(world, { company: inSetUp(world, CompanyCode), name: Name, conditions, orders }) })
})

/** The last step: whoever is there by now approves in their role. */
answerAnybody('QelApi.CRM.ServiceCompanyCU', ({ CompanyCode }, { world, ok }) => {
  // Leaving set-up comes first, and inSetUp refuses a company that has left. A repeated call
  // therefore stops here and cannot enter the same holders twice.
  world.settingUp.delete(inSetUp(world, CompanyCode))
  // Persons carry their role's id, but the role keeps its own list of holders, which approval by
  // role needs filled. People whose role does not exist are passed over.
  for (const { company, role, userCode } of world.persons.values())
    if (company === CompanyCode) world.roles.get(role)?.holders.push({ userCode, department: '' })
  return ok(null)
})

// This method and the next accept the data and store nothing.
answerAnybody('QelApi.Tundral.SaveOffice2DataSource', (_, { ok }) => ok(null))
answerAnybody('QelApi.Tundral.SaveOffice2DataSourceServing', (_, { ok }) => ok(null))

// The same card comes back whatever picture is posted.
answerAnybody('QelApi.ThirdParty.AI.OCRBusinessCard', (_, { ok }) =>
  ok({ BusinessCardInfo: { CompanyName: '苏州汀栎自动化设备有限公司', Name: '夏知远', Phone: '13900001234' } }),
)

// Three of the posted answers are kept. The code in the reply is the key under which
// EnterpriseQuestionnaireGet finds them again.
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
  // A request carries either a ShareCode or UserCodes, and an empty ShareCode counts as none.
  const codes = codesOf(
    'ShareCode' in asked && asked.ShareCode ? asked.ShareCode : (asked as { UserCodes: string }).UserCodes,
  )
  // The reply follows the order of world.advisers rather than that of the codes, and codes that
  // belong to no adviser drop out silently.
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
  // Just the invitation with ID 1 exists, given as number or text. Any other ID, or a world
  // without that company, gives an empty list instead of a refusal.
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
