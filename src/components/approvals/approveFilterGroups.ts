interface ApproveFilterItem {
  label: string
  checked?: boolean
  /** The kind of rows that the item stands for. An item without one is its group's "all". */
  value?: string
}

export interface ApproveFilterGroup {
  name: string
  list: readonly ApproveFilterItem[]
}

const choiceOfOne = (name: string, labels: string[]): ApproveFilterGroup => ({
  name,
  list: ['全部', ...labels].map((label) => ({ label })),
})

export const defaultGroups: readonly ApproveFilterGroup[] = [
  choiceOfOne('申请类型', ['出差申请单', '订单月结审批', '现付审批单', '违背差旅政策审批单', '含非常旅客审批单']),
  choiceOfOne('审批状态', ['待审批', '审批通过', '已审批', '审批拒绝']),
  choiceOfOne('出差申请单状态', ['进行中', '已完成', '已移除', '已驳回']),
]

const ticked = (group: ApproveFilterGroup, isChecked: (item: ApproveFilterItem) => boolean): ApproveFilterGroup => ({
  ...group,
  list: group.list.map((item) => ({ ...item, checked: isChecked(item) })),
})

/** The group with nothing but its "all" ticked. */
export function clearGroup(group: ApproveFilterGroup): ApproveFilterGroup {
  const all = group.list.find(({ value }) => !value)
  return ticked(group, (item) => item === all)
}

/** The group after a tap. An item without a value stands alone; when the last tick goes, "all" is back. */
export function toggleItem(group: ApproveFilterGroup, tapped: ApproveFilterItem): ApproveFilterGroup {
  if (!tapped.value) return ticked(group, (item) => item === tapped)
  const next = ticked(group, (item) => Boolean(item.value && (item === tapped ? !item.checked : item.checked)))
  return next.list.some(({ checked }) => checked) ? next : clearGroup(group)
}
