/*
 * Tells the user of one order or application that waits for approval, with a tap leading to it.
 */
import { Card } from '~/components/kit/display/Card'
import { navigateTo } from '~/platform/navigation'
import { chinaNow } from '~/services/core/values/dates'
import styles from './home.module.css'
import { durationText, type PendingItem, pendingCard } from './homeCards'

/** The card of an order or application that waits for the user's approval. */
export function PendingApproval({ item }: { item: PendingItem }) {
  const card = pendingCard(item)
  // Some items give no card, and then nothing is drawn.
  if (!card) return null
  // The waiting time is worked out at each render; no timer here moves it on.
  return (
    <Card
      whole
      title="待我审批"
      rightContent={<span className={styles.waiting}>已等待:{durationText(card.since, chinaNow())}</span>}
      onClick={() => navigateTo({ url: card.url })}
    >
      <p className={styles.pending}>
        有一张<b>{card.date}</b>
        {card.description}待您审批，旅客：{card.travellers}；请及时查阅完成审批！
      </p>
    </Card>
  )
}
