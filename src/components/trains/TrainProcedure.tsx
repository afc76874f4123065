import { useEffect, useState } from 'react'
import { Marquee } from '~/components/kit/display/Marquee'
import { Tips } from '~/components/kit/display/Tips'
import { units } from '~/platform/units'
import type { TrainPolicyRules } from '~/services/methods/policy'
import { hasPolicy } from '~/services/policies/policies'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { policyLines, readTrainRules } from '~/services/trains/trainPolicy'

interface TrainProcedureProps {
  /** The travellers, who all have the policy of the first. */
  employees: readonly Pick<TrainTraveller, 'PersonName' | 'PolicyID'>[]
  isPrivate?: boolean
  /** The rules of the policy, where the page reads them itself; null until they have come. */
  userPolicy?: TrainPolicyRules | null
}

const TIPS_HEIGHT = 72

/** The highest classes that the travellers' policy allows, in one running line. It has its place before it has come. */
export function TrainProcedure({ employees, isPrivate, userPolicy }: TrainProcedureProps) {
  const [loaded, setLoaded] = useState<TrainPolicyRules>()
  useEffect(() => {
    if (isPrivate || userPolicy !== undefined) return
    void readTrainRules(employees[0]?.PolicyID).then((reply) => reply.ok && setLoaded(reply.value))
  }, [])
  const policyList = policyLines(userPolicy ?? loaded)
  if (isPrivate) return null
  if (policyList.length === 0)
    return hasPolicy(employees[0]?.PolicyID) ? <div style={{ height: units(TIPS_HEIGHT) }} /> : null
  const names = employees.map(({ PersonName }) => PersonName).join(',')
  return (
    <Tips wide>
      <Marquee>{`${names}:${policyList.map((line, place) => `${place + 1}.${line}`).join(',')}`}</Marquee>
    </Tips>
  )
}
