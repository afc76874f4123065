import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { loaded, sharedFlight } from '~tests/orderSamples'
import { LatestFollowUp } from './FlightBlock'

test('of two changes to one flight the approver reads whose he decides on, its number and what it alone costs', async () => {
  const routing = ({ PSOShortNr = '' }) => ({
    ApproveUserCode: PSOShortNr === 'B.1' ? 'U2' : 'U9',
    IsLatestApprove: true,
  })
  const PSOCustomerApproveRoutingPlanBySONr = (asked: object) => answered({ CusApproveRoutings: [routing(asked)] })
  const { store } = await loaded(sharedFlight, { viewer: 'U2', answers: { PSOCustomerApproveRoutingPlanBySONr } })
  const place = document.createElement('div')
  await act(() => render(<LatestFollowUp store={store} />, place))
  expect(place.textContent).toMatch(/^待我审批改签费用：￥830.*\sb改签单号：B\.1/)
})
