/*
 * Draws one extra as a checkbox with its price, and below it the flights it is chosen for. The
 * choice is read from the services object through `chosenOf` and changed through `choose`; the
 * component itself keeps only whether the flight chooser is open. Ticking the box just opens that
 * chooser, while unticking drops the extra on all flights at once. A tap on a listed flight drops
 * that flight alone.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { amountText } from '~/services/core/values/money'
import type { FlightServices, ServiceGroup } from './FlightServices'
import { LegChooser } from './LegChooser'
import { RouteName } from './RouteName'
import styles from './ServiceRow.module.css'

interface ServiceRowProps {
  services: FlightServices
  group: ServiceGroup
}

/** An extra of one traveller: whether they want it, and on which flights. */
export const ServiceRow = observer(({ services, group }: ServiceRowProps) => {
  const [isChoosing, setChoosing] = useState(false)
  // The first service lends its type name and description to the whole group.
  const [first] = group.services
  // The box has no state of its own: it is ticked as long as at least one service of the group is
  // chosen, so closing the chooser without a choice leaves it empty.
  const chosen = services.chosenOf(group.services)
  const isChosen = chosen.length > 0
  // The price is the lowest of the group and is marked as a starting price: amounts of 50, 30 and
  // 80 show 30. This needs a group with at least one service. Flight indexes count from 0, so the
  // list adds 1 for the reader.
  return (
    <div className={styles.service}>
      <CheckItem
        transparent
        align="start"
        checked={isChosen}
        onChange={() => (isChosen ? services.choose(group.services, false) : setChoosing(true))}
      >
        <div className={styles.kind}>
          <span>
            {first?.TypeName}
            {first?.Description && <DescribePopup className={styles.mark} content={first.Description} />}
          </span>
          <Price size="text" value={Math.min(...group.services.map(({ TotalAmount }) => TotalAmount))} unit="起/人" />
        </div>
        <div className={styles.name}>
          {group.name}
          {isChosen && (
            <Button kind="link" className={styles.change} onClick={() => setChoosing(true)}>
              修改航段
            </Button>
          )}
        </div>
      </CheckItem>
      {isChosen && (
        <ul className={styles.chosen}>
          {chosen.map((service) => (
            <li key={service.LegID}>
              <button type="button" className={styles.leg} onClick={() => services.choose([service], false)}>
                <span>{service.segment.FlightIndex + 1}段</span>
                <RouteName leg={service.segment} />
                <span className={styles.amount}>¥{amountText(service.TotalAmount)}</span>
                <Iconfont icon="close" color="var(--text-3)" />
              </button>
            </li>
          ))}
        </ul>
      )}
      {isChoosing && <LegChooser services={services} group={group} onClose={() => setChoosing(false)} />}
    </div>
  )
})
