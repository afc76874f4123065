/*
 * Shows the domestic insurance offers as a row of buttons, with a sheet of terms behind a link.
 * The offers and their ticks live in the `Insurance` object; this component keeps just the open
 * state of the sheet. A tap changes the ticks there, the observer draws the row again, and the
 * parent is told through `onChange`. Without editing, the row holds the ticked products alone and
 * its buttons are disabled.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Tick } from '~/components/kit/forms/Tick'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { settings } from '~/platform/settings'
import { amountText, divide } from '~/services/core/values/money'
import styles from './FlightInsur.module.css'
import type { Insurance } from './Insurance'
import { insurancePrice } from './insuranceLines'
import { offerName } from './offerName'

const FlightInsurDetail = lazySheet(() => import('./FlightInsurDetail'))

interface FlightInsurProps {
  /** False only shows what was chosen. */
  isEditing?: boolean
  insurance: Insurance
  /** Something was ticked. */
  onChange: () => void
}

const picture = (name: string) => `${settings.staticImageHost}Content/images/${name}.png`

/** Long amounts are counted in ten thousands. */
const shortAmount = (yuan: number) => (yuan >= 10_000 ? `${divide(yuan, 10_000)}万` : amountText(yuan))

/** The insurances that the company offers with domestic flights: one of them or none. */
export const FlightInsur = observer(({ isEditing = true, insurance, onChange }: FlightInsurProps) => {
  const [isOpen, setOpen] = useState(false)
  const row = useRef<HTMLDivElement>(null)
  // Taken from `products`, not `multInsurances`, so "无保障" is not among them: the sheet has no
  // cover to show for it.
  const products = insurance.products.filter(({ checked }) => isEditing || checked)

  // What the company has chosen for the user costs money: it must not lie beyond the edge of the screen.
  useEffect(() => {
    // The pressed state doubles as the marker by which the chosen button is found, so
    // `aria-pressed` must stay on the buttons. While editing, this may also be "无保障".
    const chosen = row.current?.querySelector<HTMLElement>('[aria-pressed="true"]')
    if (!row.current || !chosen) return
    const beyond = chosen.getBoundingClientRect().right - row.current.getBoundingClientRect().right
    // A quarter of the button's width is added so that it does not stick to the edge. With the row
    // ending at 375 and a button 120 wide ending at 455, the row scrolls by 80 + 30 = 110. The
    // effect runs once, after mounting, so later taps do not move the row.
    if (beyond > 0) row.current.scrollLeft = beyond + chosen.offsetWidth / 4
  }, [])

  return (
    <Card>
      <div className={styles.head}>
        选一份保障，换一份安心
        <Button kind="link" onClick={() => setOpen(true)}>
          投保须知
        </Button>
      </div>
      <div ref={row} className={styles.offers}>
        {(isEditing ? insurance.multInsurances : products).map((offer, place) => (
          <button
            key={place}
            type="button"
            aria-pressed={offer.checked}
            disabled={!isEditing}
            className={classes(styles.offer, offer.checked && styles.chosen)}
            onClick={() => {
              // `true` unticks the other products. "无保障" equals no product, so a tap on it unticks
              // them all; a second tap on a ticked product leaves none as well.
              insurance.tick(offer, true)
              // Must follow the tick, so that a parent reading the choice now gets the new one.
              onChange()
            }}
          >
            <span className={styles.name}>
              <img
                className={styles.picture}
                src={picture(offer.clearSelected ? 'safe4' : `safe${(place % 3) + 1}`)}
                alt=""
              />
              <span className={styles.title}>{offerName(offer)}</span>
              <Tick checked={offer.checked} />
            </span>
            {offer.clearSelected ? (
              <span className={styles.crosses}>
                <Iconfont icon="cross" />
                <Iconfont icon="cross" />
                <Iconfont icon="cross" />
              </span>
            ) : (
              <>
                <span className={styles.price}>￥{insurancePrice(offer)}/份</span>
                {offer.productBenefits?.slice(0, 3).map(({ ItemName, Cost }) => (
                  <span key={ItemName} className={styles.benefit}>
                    <span className={styles.item}>{ItemName}</span>￥{shortAmount(Cost)}
                  </span>
                ))}
              </>
            )}
          </button>
        ))}
      </div>
      {isOpen && <FlightInsurDetail multInsurances={products} onClose={() => setOpen(false)} />}
    </Card>
  )
})
