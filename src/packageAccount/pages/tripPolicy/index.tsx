/*
 * Shows the travel policy held in the user's account information, one card for each section that
 * policySections returns, or a notice when there is no policy content. Cards are keyed by position
 * because two sections, both for cars, can carry the same heading.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tips } from '~/components/kit/display/Tips'
import { NoData } from '~/components/kit/lists/NoData'
import { Rules } from '~/components/policies/Rules'
import { HOC } from '~/components/shell/HOC'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { policySections } from './policySections'

export default HOC()(function TripPolicy() {
  // Any missing step along this path gives undefined, which leads to the notice below.
  const policy = AccountInfo.getUserInfo()?.MyInfo?.Result?.PolicyDetail
  return (
    <Page>
      <Navbar>差旅政策</Navbar>
      {policy?.PolicyContent ? (
        <Cards>
          {policy.PolicyName && <Tips text={policy.PolicyName} />}
          {policySections(policy.PolicyContent).map(({ heading, rules }, index) => (
            <Card key={index} title={heading}>
              <Rules rules={rules} />
            </Card>
          ))}
        </Cards>
      ) : (
        <NoData text="暂无任何数据" />
      )}
    </Page>
  )
})
