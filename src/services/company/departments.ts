import { mapReply, type Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import type { DepartmentRecord } from '~/services/methods/company'
import { DepartmentInfo } from './company'

export interface DepartmentOption {
  value: string
  DeparmentName: string
  /** The name with that of the parent in brackets: departments of one name exist under several. */
  NameCn: string
}

export function departmentOptions(departments: DepartmentRecord[]): DepartmentOption[] {
  const names = new Map(departments.map(({ DepartmentCode, NameCn }) => [DepartmentCode, NameCn]))
  // Without its code a department cannot be chosen; without a name it is shown by the code.
  const known = departments.filter(({ DepartmentCode }) => DepartmentCode)
  return known.map(({ DepartmentCode, ParentDepartmentCode, NameCn }) => {
    const parent = names.get(ParentDepartmentCode)
    const name = NameCn || DepartmentCode
    return { value: DepartmentCode, DeparmentName: name, NameCn: parent ? `${name}(${parent})` : name }
  })
}

/** The departments of a company, to choose from. */
export async function getDepartmentInfo(companyCode: string): Promise<Reply<DepartmentOption[]>> {
  const asked = { CompanyCode: companyCode, DepartmentInvalid: false, IsEmployee: false } as const
  const reply = await DepartmentInfo.getList(asked)
  if (!reply.ok && reply.failure === 'unreachable') {
    Log.writeLog('Error', { Param: asked, ErrorMsg: reply.message }, 'QelApi.CRM.DeparmentGetList')
  }
  return mapReply(reply, ({ Deparments }) => departmentOptions(Deparments ?? []))
}
