/*
 * A popup lists the flights of one extra with a tick for each and one for all. It keeps no state:
 * the ticks are read from the shared store and written back by choose, so the button at the foot
 * only closes it.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { AtModal } from '~/components/kit/popups/AtModal'
import { amountText } from '~/services/core/values/money'
import type { FlightServices, ServiceGroup } from './FlightServices'
import styles from './LegChooser.module.css'
import { RouteName } from './RouteName'

interface LegChooserProps {
  services: FlightServices
  group: ServiceGroup
  onClose: () => void
}

/** On which flights a traveller wants an extra. A tick counts at once. */
export const LegChooser = observer(({ services, group, onClose }: LegChooserProps) => {
  // With one of two flights chosen this is false, so a click adds the missing one; only when both
  // are chosen does it remove them.
  const isAll = services.chosenOf(group.services).length === group.services.length
  return (
    <AtModal
      title="选择飞行航段"
      showClose
      showAction={false}
      renderFooter={
        <div className={styles.foot}>
          <CheckItem transparent checked={isAll} onChange={() => services.choose(group.services, !isAll)}>
            全选
          </CheckItem>
          <Button onClick={onClose}>确定选择</Button>
        </div>
      }
      onClose={onClose}
    >
      {group.services.map((service) => {
        // The set compares by identity, so the group must hold the store's own service objects,
        // not copies.
        const isChosen = services.chosen.has(service)
        return (
          <div key={service.LegID}>
            <span className={styles.number}>{service.segment.FlightIndex + 1}段</span>
            <CheckItem transparent checked={isChosen} onChange={() => services.choose([service], !isChosen)}>
              <div className={styles.leg}>
                <RouteName leg={service.segment} />
                <span>¥{amountText(service.TotalAmount)}/人</span>
              </div>
            </CheckItem>
          </div>
        )
      })}
    </AtModal>
  )
})
