/*
 * Shows the approval rule found in the signed-in user's account info. The flags that are set in
 * its condition pick fixed sentences for the first card, the roles fill a second card, and a user
 * without a rule gets the empty text.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { NoData } from '~/components/kit/lists/NoData'
import { Rules } from '~/components/policies/Rules'
import { HOC } from '~/components/shell/HOC'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { ApproveCondition } from '~/services/methods/policy'

/**
 * The order here is the order on the page. The flags are tested one by one and do not exclude each
 * other: with NoNeed and PersonalPayment both set, two sentences appear.
 */
const conditions: [flag: keyof ApproveCondition, text: string][] = [
  ['NoNeed', '所有订单均不需要审批'],
  ['ViolationApproval', '违背差旅政策需要审批'],
  ['HasPassenger', '含非常旅客时需要审批'],
  ['PersonalPayment', '个人自付需要审批'],
  ['CompanyMonthPayment', '公司月结需要审批'],
  ['CompanyPayment', '公司现结需要审批'],
  ['CompanyCashAccount', '现金账户预付需要审批'],
]

export default HOC()(function ApprovalRule() {
  // Any missing step on this path makes `rule` undefined, which leads to the empty text.
  const rule = AccountInfo.getUserInfo()?.MyInfo?.Result?.ApproveRule
  const rules = conditions.filter(([flag]) => rule?.Condition?.[flag]).map(([, text]) => ({ text }))
  const roles = rule?.Roles ?? []
  return (
    <Page>
      <Navbar>审批规则</Navbar>
      {rule ? (
        <Cards>
          <Card title={rule.Name}>{rules.length > 0 && <Rules rules={rules} />}</Card>
          {roles.length > 0 && (
            <Card title="审批角色">
              {roles.map(({ Name }, index) => (
                <p key={index}>{Name}</p>
              ))}
            </Card>
          )}
        </Cards>
      ) : (
        <NoData text="暂无任何数据" />
      )}
    </Page>
  )
})
