import { useState } from 'react'
import { Cards } from '~/components/chrome/Page'
import { AgreementItem } from '~/components/flightBooking/terms/AgreementItem'
import { Sample } from './frame/Sample'

const customerRules = [
  {
    ProductCategoryID: 8,
    Title: '东航旅客须知',
    Content: '<p>请在起飞前<b>45分钟</b>办理值机，详见<a href="https://example.com">官网</a>。</p>',
  },
]

export default function FlightBooking() {
  const [isAccepted, setAccepted] = useState(false)
  return (
    <Sample name="AgreementItem: with the list of documents" bare>
      <Cards>
        <AgreementItem checked={isAccepted} customerRules={customerRules} onChange={setAccepted} />
      </Cards>
    </Sample>
  )
}
