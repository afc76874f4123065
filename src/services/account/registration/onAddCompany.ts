/*
 * Sets up a whole company through a chain of backend calls, where later calls need the codes that
 * earlier ones answered. The company, its administrator and a department come first, then the role
 * with its permissions, the policy, the approval rule and the cost center, and then an employee
 * who is tied to all of these. A refused step throws, and the exported function turns that into a
 * refusal for its caller. The data sources come last, and a failure there does not change the
 * answer.
 */
import { settings } from '~/platform/settings'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { approveContent, employeeRights, policyContent } from './companyDefaults'
import { FLIGHTS, saveDataSources } from './dataSources'
import { companyInfo } from './registration'

export interface RegistrationForm {
  companyName: string
  userName: string
  phone: string
  pwd: string
  email?: string
  /** The referrer's share code; empty without one. */
  sharaCode: string
}

/**
 * Saved in this order, one at a time. FLIGHTS takes the air office request and the eleven others
 * the hotel one, so a complete run sends twelve requests.
 */
const sources = [FLIGHTS, 'CTP', 'ELG', 'MT', 'QT', 'DL', 'HBS', 'JJN', 'SHJ', 'HZ', 'DCH', 'JLT']
/**
 * The role is created under this name, and the approval rule repeats it next to the role's ID, so
 * both read it from here.
 */
const ROLE = '员工'

/** A step of the set-up was refused: the rest does not run. */
class StepFailed extends Error {}

/**
 * Unwraps a reply so that callers work with plain values; a refusal becomes an exception that
 * skips all later steps. With '注册公司' and the message '暂不可用' the text is '注册公司失败！失败原因：暂不可用'.
 */
async function step<T>(what: string, answer: Promise<Reply<T>>): Promise<T> {
  const reply = await answer
  if (reply.ok) return reply.value
  throw new StepFailed(`${what}失败！失败原因：${reply.message}`)
}

const log = (title: string, action: string) => ({
  operationLogRemark: `${title} src-stores-registered-addCompany`,
  operationLogBusinessType: `${title}-注册页面`,
  operationLogAction: action,
})

/** The company with its administrator, who signs in as "admin_" and the phone number, and with a department. */
async function addCompany({ companyName, userName, phone, pwd, email = '' }: RegistrationForm) {
  const { CompanyCode } = await step(
    '注册公司',
    companyInfo.createCompany({
      Email: email,
      OrganizaType: 'US4',
      NameCn: companyName,
      Contact: userName,
      Phone: phone,
      OperateID: settings.registrationOperatorCode,
    }),
  )
  const { AccountCode } = await step(
    '开通管理员账号',
    companyInfo.openAccount({
      AccountName: `admin_${phone}`,
      Password: pwd,
      CompanyCode,
      OperateUserCode: settings.registrationOperatorCode,
      ...log('开通管理员账号', '开通'),
    }),
  )
  // From here on the new administrator's code is sent wherever a request names an operator or
  // creator. The two calls before it could only use the operator code from the settings.
  const { DepartmentCode } = await step(
    '新建组织架构',
    companyInfo.createDept({
      CompanyCode,
      NameCn: '管理部',
      OperateId: AccountCode,
      ...log('新建组织架构', '新建'),
    }),
  )
  return { CompanyCode, admin: AccountCode, DepartmentCode }
}

/** Writes what the company's employees may do, and the rules under which they travel. */
async function addRules(CompanyCode: string, CompanyName: string, admin: string) {
  const role = await step(
    '新建角色',
    companyInfo.createRole({
      RoleTypeID: 12,
      ResourceID: 10,
      RoleName: ROLE,
      Remark: null,
      CompanyCode,
      ...log('新建角色', '新建'),
    }),
  )
  // Each number becomes an entry of its own with an empty AccessOUs list, and all of them go out
  // in one request for the role just made.
  const AccessPermissions = employeeRights.map((ResourcePropertyID) => ({ ResourcePropertyID, AccessOUs: [] }))
  const granted = await companyInfo.createPermission({ RoleID: role.ID, AccessPermissions })
  // This step does not go through step(), so its text is fixed and leaves out the backend's
  // reason.
  if (!granted.ok) throw new StepFailed('新建权限失败！')
  const { PolicyID } = await step(
    '新建差旅政策',
    companyInfo.createPolicy({
      CompanyName,
      CompanyCode,
      QelPolicyContent: policyContent,
      PolicyName: '默认政策',
      CreateUser: admin,
      Content: policyContent,
    }),
  )
  const approval = await step(
    '新建审批规则',
    companyInfo.createApprove({
      CompanyCode,
      Name: '默认规则v1',
      Remark: null,
      ID: null,
      OperationUserCode: admin,
      ApproveContent: approveContent,
      Roles: [{ ID: role.ID, SeqNr: 1, Name: ROLE, ApproveUsers: [] }],
      RoleProductConfigures: [],
      Content: approveContent,
    }),
  )
  // The outer braces are part of the name: ACME gives '{ACME}成本中心'.
  const { CostID } = await step(
    '新建成本中心',
    companyInfo.createCost({ CompanyCode, CostName: `{${CompanyName}}成本中心`, CreateUser: admin }),
  )
  return { RoleID: role.ID, PolicyID, ApproveID: approval.ID, CostID }
}

/**
 * Builds a company step by step. A refused step ends it; what the steps before it have made stays, so that another try
 * makes another company. Answers the company's code. No page uses it yet: the quick registration does the same at once.
 */
export async function onAddCompany(form: RegistrationForm): Promise<Reply<string>> {
  const { companyName, userName, phone, pwd, email = '' } = form
  try {
    const { CompanyCode, admin, DepartmentCode } = await addCompany(form)
    const { RoleID, PolicyID, ApproveID, CostID } = await addRules(CompanyCode, companyName, admin)
    // The person can only be created after the rules, because the request carries the IDs of the
    // cost center, policy, approval rule and role.
    const { PersonCode } = await step(
      '新建员工',
      companyInfo.createPerson({
        ClientMan: {
          CostCenterID: CostID,
          OperateID: admin,
          PolicyID,
          DepartmentCode,
          CompanyCode,
          Name: userName,
          Annts: [
            { Name: 'PHONE', Value: phone },
            { Name: 'EMAIL', Value: email },
          ],
        },
        ApproveID,
        RoleID: [RoleID],
        ...log('新建员工', '新建'),
      }),
    )
    // The employee's account is named by the bare phone number, the administrator's by the same
    // number after 'admin_'. Both get the password from the form.
    await step(
      '开通员工账号',
      companyInfo.openPesonCode({
        OperateId: admin,
        PersonCode,
        AccountName: phone,
        IP: '0.0.0.0',
        PassWord: pwd,
        LoginName: phone,
        Phone: phone,
        ...log('开通员工账号', '新建'),
      }),
    )
    await companyInfo.saveServiceCompany({
      ServiceCompanyCodes: settings.registrationServiceCompanyCode,
      CompanyCode,
    })
    // The result is not used: the company exists by now, and saveDataSources logs what it could
    // not save. The caller gets the code even if a source is still lacking.
    await saveDataSources({ code: CompanyCode, name: companyName }, sources, admin)
    return answered(CompanyCode)
  } catch (problem) {
    // Only a refused step becomes an answer; any other exception goes on to the caller.
    if (problem instanceof StepFailed) return refused(problem.message)
    throw problem
  }
}
