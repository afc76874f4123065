/*
 * Shows a product's descriptive texts as titled cards with a row of tabs above them. The sections
 * table drives everything: its entries that have text become both the tabs and the cards, in the
 * table's order. Tapping a tab scrolls to the card wrapper whose element id is the section's ID.
 */
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RichText } from '~/components/kit/text/RichText'
import { isWhiteSpace } from '~/services/core/values/formatHtml'
import type { ProductDetail } from '~/services/methods/travel'
import styles from './OptionLocs.module.css'

/**
 * Each ID is at once a field name of ProductDetail and an element id in the page, so it must match
 * the field exactly. The const assertion keeps the literal names, which lets productDetail[ID] be
 * typed.
 */
const sections = [
  { ID: 'ExpenseIntro', title: '费用说明', icon: 'expense-intro' },
  { ID: 'Intro', title: '产品说明', icon: 'product-intro' },
  { ID: 'JourneyIntro', title: '行程介绍', icon: 'journey-intro' },
  { ID: 'BookingInfo', title: '预订须知', icon: 'booking-notes' },
  { ID: 'CautionInfo', title: '注意事项', icon: 'caution' },
  { ID: 'SecurityGuideInfo', title: '安全指南', icon: '0xe6e5' },
] as const

/** What a product says of itself, one card for each matter, under tabs that lead to them and stay in sight. */
export function OptionLocs({ productDetail }: { productDetail: ProductDetail }) {
  // Tabs and cards share this filtered list, so a tab has a card to scroll to.
  const optionLocs = sections.filter(({ ID }) => !isWhiteSpace(productDetail[ID]))
  if (optionLocs.length === 0) return null
  return (
    <div className={styles.sections}>
      <ButtonBar
        plain
        scroll
        className={styles.tabs}
        tabs={optionLocs}
        onTabClick={(_, { ID }) => document.getElementById(ID)?.scrollIntoView()}
      />
      {optionLocs.map(({ ID, title, icon }) => (
        <div key={ID} id={ID} className={styles.section}>
          <Card
            showLine={false}
            title={
              <>
                <Iconfont icon={icon} size={18} className={styles.icon} />
                {title}
              </>
            }
          >
            <RichText content={productDetail[ID] ?? ''} className={styles.text} />
          </Card>
        </div>
      ))}
    </div>
  )
}
