/*
 * Lays out the form of a business-trip application and passes what is entered to the `Edit` model,
 * which holds the values and sends them. Fields get their state from `edit.form`, and their
 * changes go through the model's setters, so that dependent values are kept in step there. Below
 * the fields come the journeys and then who approves. The components are observers: they render
 * again when the model's answers or values change.
 */
import { observer } from 'mobx-react-lite'
import { ApproveItem } from '~/components/approvals/ApproveItem'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import { hasRight } from '~/services/core/session/permissions'
import { toDay } from '~/services/core/values/dates'
import type { Edit } from './Edit'
import { Itinerary } from './Itinerary'
import { StaffItem } from './StaffItem'

/**
 * Tells who approves, or that nobody has to.
 */
const Approvers = observer(function Approvers({ edit }: { edit: Edit }) {
  // `approval` is missing until the answer has come, and after a failed one. Both leave `rule`
  // undefined, so nothing is shown and no promise is made about approval. An empty list of levels
  // passes the `every` check below, just like levels without holders.
  const { rule, levels = [] } = edit.approval ?? {}
  if (!rule) return null
  // An application whose approving roles nobody holds counts as approved.
  if (levels.every(({ ApproveUsers }) => ApproveUsers.length === 0))
    return <Card title="审批人">您的出差申请单不需要审批，提交即可去预订差旅产品</Card>
  return (
    <Card title="审批人" text="(系统后台配置，如需更改，请与管理员联系)">
      <ApproveItem Roles={levels} />
    </Card>
  )
})

/** The form of a business-trip application. */
export const BusinessDetailed = observer(function BusinessDetailed({ edit }: { edit: Edit }) {
  // `change` works detached from `edit` because the model binds its methods.
  const { detail, form, change } = edit
  // The earliest start. The end may not lie before the chosen start, or before today while none is
  // chosen; choosing another start empties the end, so an end that was valid for the old start
  // cannot remain.
  const today = toDay()
  // The validators look at the text as entered: a purpose of blanks is refused, and so is an empty
  // amount, since Number('') is 0, while '0.5' passes.
  return (
    <>
      <Cards>
        <Card rows>
          <InputItem
            {...form.getField(detail.BusinessPurpose)}
            required
            textarea
            label="出差事由"
            validator={(purpose) => Boolean(purpose?.trim())}
            onChange={(BusinessPurpose) => change({ BusinessPurpose })}
          />
          <StaffItem edit={edit} />
          <DatePicker
            {...form.getField(detail.StartDate)}
            required
            label="开始时间"
            placeholder="请选择时间"
            minDate={today}
            onChange={edit.setStart}
          />
          <DatePicker
            {...form.getField(detail.EndDate)}
            required
            label="结束时间"
            placeholder="请选择时间"
            minDate={detail.StartDate ?? today}
            onChange={edit.setEnd}
          />
          <CostCenterItem
            {...form.getField(detail.CostCenterID)}
            required
            text={detail.CostCenterInfo}
            placeholder="选择成本中心"
            onChange={edit.setCostCenter}
          />
          <InfoItem required label="所在部门" value={detail.DepartmentCName} />
          {hasRight('BusinessTripOrder_AmountRequired') && (
            <InputItem
              {...form.getField(String(detail.TotalAmount ?? ''))}
              required
              label="预算金额"
              type="digit"
              validator={(amount) => Number(amount) > 0}
              suffixRender="元"
              onChange={edit.setAmount}
            />
          )}
        </Card>
        <Itinerary edit={edit} />
        <Approvers edit={edit} />
      </Cards>
      <Toolbar buttonList={[{ text: '提交', primary: true, onClick: () => void edit.submit() }]} />
    </>
  )
})
