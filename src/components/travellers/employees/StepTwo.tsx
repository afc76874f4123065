/*
 * Assigns a travel policy, an approval rule, a cost center and a role to the new colleague, then
 * saves. The choices live in the shared store's `info`, next to what the first step collected, and
 * `store.save` is called once the form is valid. The policy list is also read when the step
 * mounts, because whether it is empty decides if a policy must be chosen.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { ApproveInfo } from '~/services/approvals/approvals'
import { RoleInfo } from '~/services/company/company'
import { mapReply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { CustomerApproveRule, PolicyDetail } from '~/services/methods/policy'
import { PolicyInfo } from '~/services/policies/policies'
import { StepPage, type StepProps } from './StepPage'

/**
 * A function rather than a constant, so the session is read at each request and not when the
 * module loads.
 */
const company = () => ({ CompanyCode: AccountInfo.getUserInfo()?.CorpCode ?? '' })

/**
 * Has no `rows`: the component adds its own reader, which also records whether there are policies.
 */
const policies: PickerList<PolicyDetail> = {
  title: '差旅政策',
  keyOf: ({ PolicyID }) => PolicyID,
  textOf: ({ PolicyName }) => PolicyName,
}

const approveRules: PickerList<CustomerApproveRule> = {
  title: '审批规则',
  // A reply without rules becomes an empty list, so the picker need not handle a missing one.
  rows: async () => mapReply(await ApproveInfo.getApproveRule(company()), ({ ApproveRules }) => ApproveRules ?? []),
  keyOf: ({ ID }) => ID,
  textOf: ({ Name }) => Name,
}

const roles: PickerList<{ ID: number; RoleName: string }> = {
  title: '员工角色',
  rows: async () => mapReply(await RoleInfo.getsUserRole({ ResourceID: 10, ...company() }), ({ Roles }) => Roles ?? []),
  keyOf: ({ ID }) => ID,
  textOf: ({ RoleName }) => RoleName,
}

/** What the new colleague may do, and who pays for it. */
export const StepTwo = observer(({ store, onBack, onConfirm }: StepProps) => {
  const [form] = useState(() => new Form())
  const { info, change, submission } = store
  // Starts as true, so a policy is required until a successful reply shows that there are none.
  const [hasPolicies, setHasPolicies] = useState(true)
  // Held in state to keep one identity across renders; a new function each time would make the
  // effect below run again after every render.
  const [readPolicies] = useState(() => async () => {
    const reply = mapReply(await PolicyInfo.getList(company()), ({ PolicyDetails }) => PolicyDetails ?? [])
    // Three policies keep the field required, none makes it optional. A failed read changes
    // nothing, so an error is not taken for an empty list.
    if (reply.ok) setHasPolicies(reply.value.length > 0)
    // The picker gets the whole reply, failures included, and each read it makes updates
    // `hasPolicies` as well.
    return reply
  })
  // `void` drops the promise, which React would otherwise take for a clean-up function.
  useEffect(() => void readPolicies(), [readPolicies])

  async function confirm(): Promise<void> {
    if (form.validateFields() && (await store.save())) onConfirm()
  }

  // A choice not yet made reaches the form as null. `??` replaces only null and undefined, so an
  // ID of 0 would still count as chosen.
  return (
    <StepPage
      step={1}
      buttons={[
        { text: '取消', onClick: onBack },
        { text: '下一步', primary: true, busy: submission.isRunning, onClick: confirm },
      ]}
      onBack={onBack}
    >
      <Card title="相关政策" required rows>
        <ListPickerItem
          label="差旅政策"
          {...form.getField(info.policy?.PolicyID ?? null)}
          text={info.policy?.PolicyName}
          optional={!hasPolicies}
          list={{ ...policies, rows: readPolicies }}
          onChange={({ PolicyID, PolicyName }) => change({ policy: { PolicyID, PolicyName } })}
        />
        <ListPickerItem
          label="审批规则"
          {...form.getField(info.approveRule?.ID ?? null)}
          text={info.approveRule?.Name}
          list={approveRules}
          onChange={({ ID, Name }) => change({ approveRule: { ID, Name } })}
        />
        <CostCenterItem
          {...form.getField(info.costCenter?.CostID ?? null)}
          text={info.costCenter?.CostName}
          onChange={(costCenter) => change({ costCenter })}
        />
        <ListPickerItem
          label="员工角色"
          {...form.getField(info.role?.ID ?? null)}
          text={info.role?.RoleName}
          list={roles}
          onChange={(role) => change({ role })}
        />
      </Card>
    </StepPage>
  )
})
