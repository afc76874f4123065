/*
 * Fetches employees and the lists from which their fields are chosen, all as a `Reply`.
 * Departments, approval rules, cost centres and roles go through `companyList`, which takes the
 * company from the signed-in user; reasons and policies are read from `userStore` without a
 * request. Missing lists become empty ones, so callers can loop over a successful answer.
 */
import { settings } from '~/platform/settings'
import { invokeServer } from '~/services/core/backend/invokeServer'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { EmployeeRecord } from '~/services/methods/company'
import type { RequestOf } from '~/services/methods/index'
import type { CustomerApproveRule } from '~/services/methods/policy'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import { userStore } from '~/services/trains/userStore'

type TrainEmployee = EmployeeRecord & Pick<TrainTraveller, 'Proofs'>

const { employee, person, user } = qlpws.api

/** A list of the user's company; without a user there is none. */
async function companyList<Answer, Row>(
  ask: (companyCode: string) => Promise<Reply<Answer>>,
  rowsOf: (answer: Answer) => Row[] | null | undefined,
): Promise<Reply<Row[]>> {
  // Read on each call, so a change of user takes effect with the next request.
  const code = userStore.userInfo?.CompanyCode
  // No company code gives a successful empty list and sends nothing, so a caller cannot tell it
  // from a company without entries.
  return code ? mapReply(await ask(code), (answer) => rowsOf(answer) ?? []) : answered([])
}

/** The employees of a train booking, and lists of their company. */
export const employeeStore = {
  /** `codes` are joined by commas. */
  get_employees: async (codes: string): Promise<Reply<TrainEmployee[]>> =>
    mapReply(await employee.employeeByCondition({ PersonCode: codes, RoleResourceID: 10 }), ({ EmployeeInfos }) =>
      (EmployeeInfos ?? []).map((record) => ({ ...record, Proofs: record.Proofs ?? [], Annts: record.Annts ?? [] })),
    ),

  get_company: () =>
    companyList(
      (companyCode) => user.deparmentGetList({ companyCode, departmentInvalid: false }),
      ({ Deparments }) => Deparments,
    ),

  // Async although nothing is awaited, so that callers handle it like the fetched lists.
  get_policyReason: async () => answered(userStore.userInfo?.policys ?? []),
}

/** An employee whose record is corrected, and what its fields are chosen from. */
export const employeeEditStore = {
  // Asks for a list of one and takes its first record, with `Proofs` and `Annts` already filled in
  // by `get_employees`. An empty list becomes a refusal, so a successful reply holds an employee.
  async get_employee(code: string): Promise<Reply<TrainEmployee>> {
    const reply = await employeeStore.get_employees(code)
    if (!reply.ok) return reply
    return reply.value[0] ? answered(reply.value[0]) : refused('未找到该员工')
  },

  update_man_info: (record: RequestOf<'QelApi.CRM.UpdateClientManInfo'>) => person.clientManInfoUpdate(record),

  get_nationality: async () => mapReply(await person.nationality({}), ({ NationalityList }) => NationalityList ?? []),

  // The path is appended directly, so `destinationUrl` has to end in a slash. The answer itself
  // may be undefined, hence the optional access.
  get_approves: () =>
    companyList(
      (companyCode) =>
        invokeServer<{ ApproveRules?: CustomerApproveRule[] } | undefined>(
          `${settings.destinationUrl}Destn/CustomerApproveByCondition`,
          { companyCode },
        ),
      (answer) => answer?.ApproveRules,
    ),

  get_cost: () =>
    companyList(
      (CompanyCode) => user.costGetList({ CompanyCode }),
      ({ CostDetails }) => CostDetails,
    ),

  get_roles: () =>
    companyList(
      (CompanyCode) => user.roleMTRByResourceID({ CompanyCode, ResourceID: 10 }),
      ({ Roles }) => Roles,
    ),

  get_travel_reason: async () => answered(userStore.userInfo?.reasons ?? []),
}
