import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { DepartmentRecord } from '~/services/methods/company'
import { DepartmentInfo } from './company'

export interface DepartmentBranch extends DepartmentRecord {
  /** The names from the top down to this one. */
  Name: string
  subDepartments: DepartmentBranch[]
}

/**
 * The departments without a parent, each with those under it. Whatever hangs under an unknown department is left out.
 */
export function departmentTree(departments: readonly DepartmentRecord[]): DepartmentBranch[] {
  const grow = (parent: string, path: string): DepartmentBranch[] =>
    departments
      .filter(({ DepartmentCode, ParentDepartmentCode }) => DepartmentCode && (ParentDepartmentCode || '') === parent)
      .map((department) => {
        const NameCn = department.NameCn || department.DepartmentCode
        const Name = path + NameCn
        return { ...department, NameCn, Name, subDepartments: grow(department.DepartmentCode, `${Name}_`) }
      })
  return grow('', '')
}

/** Every department, followed by those under it. */
export const departmentList = (tree: readonly DepartmentBranch[]): DepartmentBranch[] =>
  tree.flatMap((branch) => [branch, ...departmentList(branch.subDepartments)])

export const readDepartmentTree = async (CompanyCode: string): Promise<Reply<DepartmentBranch[]>> =>
  mapReply(
    await DepartmentInfo.getList({ CompanyCode, DepartmentInvalid: false, IsEmployee: false }),
    ({ Deparments }) => departmentTree(Deparments ?? []),
  )
