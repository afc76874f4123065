import type { ExpenseDepartment } from '~/services/methods/expense'

/** From the top down to a department; nothing when the tree has none of that code. */
export function pathTo(tree: readonly ExpenseDepartment[], code: string | undefined): ExpenseDepartment[] {
  for (const department of tree) {
    if (department.code === code) return [department]
    const below = pathTo(department.children ?? [], code)
    if (below.length > 0) return [department, ...below]
  }
  return []
}
