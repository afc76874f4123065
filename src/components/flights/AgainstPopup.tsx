import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tips } from '~/components/kit/display/Tips'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { BreachPolicyItem } from '~/services/methods/flights'
import styles from './AgainstPopup.module.css'
import { FlightItem } from './FlightItem'
import type { FlightType } from './FlightVoyage'

interface AgainstPopupProps {
  /** Flights that keep the policy. */
  data: readonly FlightSelection[]
  /** The rules that the user's own choice breaks. */
  breachPolicy: readonly BreachPolicyItem[]
  flightType?: FlightType
  /** One of the flights; nothing when the user stays with the first choice. */
  onConfirm: (flight?: FlightSelection) => void
  onClose: () => void
}

/** Tells how the chosen flight breaks the travel policy, and offers flights that keep it. */
export function AgainstPopup({ data, breachPolicy, flightType, onConfirm, onClose }: AgainstPopupProps) {
  const broken = breachPolicy.map(({ Text, Name }) => Text || Name).join(';')
  return (
    <FloatLayout
      defaultPopup
      showClose={false}
      title="符合政策航班推荐"
      headfix={
        broken && (
          <Tips tone="amber" wide>
            您所选的航班已违背：{broken}
          </Tips>
        )
      }
      renderFooter={
        <BottomBar>
          <Button kind="second" onClick={onClose}>
            取消
          </Button>
          <Button onClick={() => onConfirm()}>任性，继续预订</Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      <ul>
        {data.map((flight, place) => (
          <li key={place} className={styles.flight}>
            <FlightItem data={flight} flightType={flightType} onItemClick={onConfirm} />
          </li>
        ))}
      </ul>
    </FloatLayout>
  )
}
