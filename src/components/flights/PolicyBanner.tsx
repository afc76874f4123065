import { useEffect, useState } from 'react'
import { Marquee } from '~/components/display/Marquee'
import { Tips } from '~/components/display/Tips'
import type { FlightTraveller } from '~/services/flightHandOff'
import { hasPolicy, PolicyInfo } from '~/services/policies'
import { getPolicyDetail } from '~/services/policyTexts'
import { commonTexts } from '~/services/texts/commonTexts'
import type { FlightType } from './FlightVoyage'

async function policyOf({ PolicyID }: FlightTraveller, flightType: FlightType): Promise<string> {
  if (!hasPolicy(PolicyID)) return commonTexts.noBusinessTripPolicy
  const reply = await PolicyInfo.getPolicy({ PolicyID })
  if (!reply.ok) return '，差旅政策暂时无法获取'
  const rules = reply.value.PolicyDetail?.PolicyContent
  return (
    flightType === 'intl' ? getPolicyDetail(1, rules?.PolicyInternational) : getPolicyDetail(0, rules?.PolicyDomestic)
  ).join('；')
}

interface PolicyBannerProps {
  /** All have the policy of the first. */
  travellers: readonly FlightTraveller[]
  flightType?: FlightType
}

/** For whom a business trip is booked, and what their policy allows. */
export function PolicyBanner({ travellers, flightType = 'domestic' }: PolicyBannerProps) {
  const [policy, setPolicy] = useState('')
  const [first] = travellers
  useEffect(() => {
    if (first) void policyOf(first, flightType).then(setPolicy)
  }, [first, flightType])
  return (
    <Tips wide>
      <Marquee>
        您正在为{travellers.map(({ PersonName }) => PersonName).join('、')}进行差旅预订{policy || '加载中...'}
      </Marquee>
    </Tips>
  )
}
