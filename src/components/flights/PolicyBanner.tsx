import { useEffect, useState } from 'react'
import { Marquee } from '~/components/kit/display/Marquee'
import { Tips } from '~/components/kit/display/Tips'
import { PolicyProduct } from '~/services/codes/policies'
import type { FlightTraveller } from '~/services/flights/flightHandOff'
import { hasPolicy, PolicyInfo } from '~/services/policies/policies'
import { commonTexts } from '~/services/texts/commonTexts'
import type { FlightType } from './FlightVoyage'

const UNKNOWN = '，差旅政策暂时无法获取'

async function policyOf({ PolicyID }: FlightTraveller, flightType: FlightType): Promise<string> {
  if (!hasPolicy(PolicyID)) return commonTexts.noBusinessTripPolicy
  // The texts of the rules are a large file: it is fetched while the backend is asked.
  const [reply, { getPolicyDetail }] = await Promise.all([
    PolicyInfo.getPolicy({ PolicyID }),
    import('~/services/policies/policyTexts'),
  ])
  if (!reply.ok) return UNKNOWN
  const rules = reply.value.PolicyDetail?.PolicyContent
  return (
    flightType === 'intl'
      ? getPolicyDetail(PolicyProduct.InternationalFlight, rules?.PolicyInternational)
      : getPolicyDetail(PolicyProduct.DomesticFlight, rules?.PolicyDomestic)
  ).join('；')
}

interface PolicyBannerProps {
  /** The travellers, who all have the policy of the first. */
  travellers: readonly FlightTraveller[]
  flightType?: FlightType
}

/** For whom a business trip is booked, and what their policy allows. */
export function PolicyBanner({ travellers, flightType = 'domestic' }: PolicyBannerProps) {
  const [policy, setPolicy] = useState('')
  const [first] = travellers
  useEffect(() => {
    if (first) void policyOf(first, flightType).then(setPolicy, () => setPolicy(UNKNOWN))
  }, [first, flightType])
  return (
    <Tips wide>
      <Marquee>
        您正在为{travellers.map(({ PersonName }) => PersonName).join('、')}进行差旅预订{policy || '加载中...'}
      </Marquee>
    </Tips>
  )
}
