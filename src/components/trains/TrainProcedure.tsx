import { useEffect, useState } from 'react'
import { Marquee } from '~/components/kit/display/Marquee'
import { Tips } from '~/components/kit/display/Tips'
import type { TrainPolicyRules } from '~/services/methods/policy'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { policyLines, readTrainRules } from '~/services/trains/trainPolicy'

interface TrainProcedureProps {
  /** The travellers, who all have the policy of the first. */
  employees: readonly Pick<TrainTraveller, 'PersonName' | 'PolicyID'>[]
  isPrivate?: boolean
  /** The rules of the policy, where the page has them already. */
  userPolicy?: TrainPolicyRules
}

/** The highest classes that the travellers' policy allows, in one running line; nothing where none is known. */
export function TrainProcedure({ employees, isPrivate, userPolicy }: TrainProcedureProps) {
  const [loaded, setLoaded] = useState<TrainPolicyRules>()
  useEffect(() => {
    if (isPrivate || userPolicy) return
    void readTrainRules(employees[0]?.PolicyID).then((reply) => reply.ok && setLoaded(reply.value))
  }, [])
  const policyList = policyLines(userPolicy ?? loaded)
  if (isPrivate || policyList.length === 0) return null
  const names = employees.map(({ PersonName }) => PersonName).join(',')
  return (
    <Tips wide>
      <Marquee>{`${names}:${policyList.map((line, place) => `${place + 1}.${line}`).join(',')}`}</Marquee>
    </Tips>
  )
}
