/*
 * Builds a tree from a shuffled flat list and flattens it again to check order and paths.
 */
import { expect, test } from 'vitest'
import { departmentList, departmentTree } from './departmentTree'

test('departments stand under their parents with the path to them, one without a name by its code; what hangs under nothing is left out', () => {
  const department = (DepartmentCode: string, ParentDepartmentCode: string, NameCn: string) => ({
    DepartmentCode,
    ParentDepartmentCode,
    NameCn,
  })
  // "3" comes before its parent "2", so input order must not matter. No "9" exists, so "5" is
  // dropped and takes "6" with it.
  const tree = departmentTree([
    department('3', '2', '华东'),
    department('1', '', '总部'),
    department('2', '1', '销售'),
    department('4', '', '工厂'),
    department('7', '4', ''),
    department('8', '7', '夜班'),
    department('5', '9', '旧部门'),
    department('6', '5', '旧小组'),
  ])
  expect(departmentList(tree).map(({ Name }) => Name)).toEqual([
    '总部',
    '总部_销售',
    '总部_销售_华东',
    '工厂',
    '工厂_7',
    '工厂_7_夜班',
  ])
})
