import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { PersonRow } from '~/components/travellers/PersonRow'
import { getCardNoStatus } from '~/services/core/values/identityNumber'
import { getJmCard } from '~/services/core/values/mask'
import { globalData } from '~/services/trains/globalData'
import { proofName } from '~/services/trains/passengers/certificates'
import { ageKind, codeOf, isIdentityCard, mainProof } from '~/services/trains/passengers/trainTravellers'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import styles from './passengers.module.css'

interface EmployeeItemProps {
  title: string
  text: string
  employees: readonly TrainTraveller[]
  /** The seat class by name. */
  CabinLevel?: string
  /** The way in which the ticket is bought: a value of `ticketTypesEnums`. */
  flag?: number
  /** A tap on the head, to add somebody. Each of these three handlers adds its button. */
  onClick?: () => void
  onDel?: (traveller: TrainTraveller) => void
  onEdit?: (traveller: TrainTraveller) => void
}

function proofText(traveller: TrainTraveller): string | undefined {
  const proof = mainProof(traveller)
  if (!proof?.Value) return undefined
  const type = proofName(proof.Name)
  const number = isIdentityCard(proof) ? getJmCard(proof.Value) : proof.Value
  return type ? `${type}：${number}` : number
}

/**
 * Whether an identity number is invalid. This is checked only for tickets that are bought without a railway account:
 * nobody else checks the number before.
 */
const hasInvalidCard = ({ Proofs }: TrainTraveller, flag: number | undefined): boolean =>
  flag === globalData.ticketTypesEnums.EXEMPTVERIFIBUY && Proofs?.[0] !== undefined && !getCardNoStatus(Proofs[0])

/** A card of travellers on a train booking. */
export const EmployeeItem = ({
  title,
  text,
  employees,
  CabinLevel,
  flag,
  onClick,
  onDel,
  onEdit,
}: EmployeeItemProps) => (
  <Card
    {...{ title, text, onClick }}
    rows
    rightContent={onClick && <Iconfont icon="plus-circle" size={20} color="var(--coral-strong)" />}
  >
    {employees.length > 0 &&
      employees.map((traveller) => (
        <PersonRow
          key={codeOf(traveller)}
          onRemove={onDel && (() => onDel(traveller))}
          onEdit={onEdit && (() => onEdit(traveller))}
        >
          <div className={styles.facts}>
            <p className={styles.name}>
              {traveller.PersonName}
              {CabinLevel && <Tag>{CabinLevel}</Tag>}
              <Tag>{ageKind(traveller)}票</Tag>
            </p>
            <p className={styles.proof}>{proofText(traveller)}</p>
            {hasInvalidCard(traveller, flag) && <p className={styles.warning}>*身份证信息无效</p>}
          </div>
        </PersonRow>
      ))}
  </Card>
)
