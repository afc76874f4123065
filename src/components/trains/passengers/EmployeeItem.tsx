import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { getJmCard } from '~/services/core/values/mask'
import { proofTypes } from '~/services/trains/certificates'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { codeOf, isIdentityCard, mainProof, ticketKind } from '~/services/trains/trainTravellers'
import styles from './EmployeeItem.module.css'

interface EmployeeItemProps {
  title: string
  text: string
  employees: readonly TrainTraveller[]
  /** The seat class by name. */
  CabinLevel?: string
}

function proofText(traveller: TrainTraveller): string | undefined {
  const proof = mainProof(traveller)
  if (!proof?.Value) return undefined
  const type = proofTypes.find(({ typeCode }) => typeCode === proof.Name)?.name
  const number = isIdentityCard(proof) ? getJmCard(proof.Value) : proof.Value
  return type ? `${type}：${number}` : number
}

/** A card of travellers on a train booking. */
export const EmployeeItem = ({ title, text, employees, CabinLevel }: EmployeeItemProps) => (
  <Card title={title} text={text} rows>
    {employees.map((traveller) => (
      <div key={codeOf(traveller)} className={styles.row}>
        <div className={styles.facts}>
          <p className={styles.name}>
            {traveller.PersonName}
            {CabinLevel && <Tag>{CabinLevel}</Tag>}
            <Tag>{ticketKind(traveller)}票</Tag>
          </p>
          <p className={styles.proof}>{proofText(traveller)}</p>
        </div>
      </div>
    ))}
  </Card>
)
