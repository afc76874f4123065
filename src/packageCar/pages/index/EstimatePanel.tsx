/*
 * Draws one estimate as a panel that can be raised: class tabs beside a scrolling list of offers,
 * and a footer with the fare range and the call button. Ticks are not held here: a tap goes to the
 * Estimate, which rewrites the price marks in the store's filter, and the observers redraw from
 * that. Tabs and sections follow the order of the same array, so one index serves both, whether
 * the tab moves the list or the list moves the tab.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { classes as classNames } from '~/components/kit/classes'
import { Tag } from '~/components/kit/display/Tag'
import { SideTabList } from '~/components/kit/filters/SideTabs'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { keepBackKey } from '~/platform/layers'
import { type CarPriceRow, fareRange } from '~/services/cars/booking/carBooking'
import type { CarIndex } from './CarIndex'
import type { Estimate } from './Estimate'
import styles from './EstimatePanel.module.css'
import { CarPolicyBanner, ChoiceRow } from './panelParts'
import type { RideClass } from './rideClasses'
import { useRaisedPanel } from './useRaisedPanel'

const Offer = observer(function Offer({ estimate, row }: { estimate: Estimate; row: CarPriceRow }) {
  // The comparison includes the class, so an offer listed under two classes has two separate
  // ticks. The box follows the store: when the policy refuses a tap, nothing is added and it stays
  // empty.
  const isChosen = estimate.isChosen(row)
  // Marks the excess only where the company is billed, so a change of pay way shows or hides it
  // without a new estimate. The mark does not bar a tick: that depends on CarFeeIsReserve and
  // isTrainTicket.
  const isOver = estimate.isMonthly && row.IsFeeExceeding
  return (
    <CheckItem
      position="right"
      transparent
      checked={isChosen}
      renderWarn={isOver && <p className={styles.hint}>{row.FeeExceedingTitle}</p>}
      onChange={() => estimate.toggle(row)}
    >
      <div className={classNames(styles.offer, isChosen && styles.chosen)}>
        <span className={styles.logo}>
          {row.SupplierUrl && (
            <img src={row.SupplierUrl} alt="" onError={({ currentTarget }) => currentTarget.remove()} />
          )}
        </span>
        <span className={styles.supplier}>
          {row.SupplierName} {isOver && <Tag tone="amber">[超标]</Tag>}
        </span>
        <span className={styles.fee}>
          预估<b>{row.TotalFee}</b>元
        </span>
      </div>
    </CheckItem>
  )
})

/**
 * The class box ignores offers that the policy bars. With three offers, one of them barred, two
 * ticks fill the box and the next tap drops both. With one of two allowed offers ticked, a tap
 * drops that one and adds both, so none is doubled.
 */
const ClassSection = observer(function ClassSection({
  estimate,
  rideClass,
}: {
  estimate: Estimate
  rideClass: RideClass
}) {
  const { VehicleName, PriceList } = rideClass
  return (
    <section className={styles.section} aria-label={VehicleName}>
      <div className={styles.head}>
        <h3>{VehicleName}</h3>
        <CheckItem
          position="right"
          transparent
          checked={estimate.isClassChosen(rideClass)}
          onChange={() => estimate.toggleClass(rideClass)}
        >
          {VehicleName}
        </CheckItem>
      </div>
      {PriceList.map((row) => (
        <Offer key={`${row.SupplierId} ${row.PriceMark}`} estimate={estimate} row={row} />
      ))}
    </section>
  )
})

/** The offers by class, and the button that calls the ticked ones. */
export const EstimatePanel = observer(function EstimatePanel({
  page,
  classes,
}: {
  page: CarIndex
  classes: readonly RideClass[]
}) {
  const { estimate, store } = page
  const list = useRef<HTMLDivElement>(null)
  const { isRaised, setRaised, height, handlers } = useRaisedPanel(list)
  const [activeView, setActiveView] = useState(0)
  // What keepBackKey returns becomes the cleanup of the effect. The close method is bound to its
  // estimate, so it can be handed over bare; it also clears the ticks and the order id.
  useEffect(() => keepBackKey(estimate.close), [estimate])
  // Measured at each call, because warnings under the offers come and go and shift the sections.
  // The values serve as scroll positions, so the list itself has to be the offset parent of its
  // sections.
  const sectionTops = () => [...(list.current?.children ?? [])].map((section) => (section as HTMLElement).offsetTop)

  function showClass(index: number): void {
    setRaised(true)
    // Set here as well as in followScrolling, since a list that is already at that place sends no
    // scroll event.
    setActiveView(index)
    list.current?.scrollTo({ top: sectionTops()[index] })
  }

  function followScrolling(): void {
    // The extra pixel absorbs fractional scroll positions. With sections at 0, 180 and 420 and a
    // scrollTop of 179.5, top is 180.5; two sections start at or above it, so the index is 1.
    const top = (list.current?.scrollTop ?? 0) + 1
    setActiveView(sectionTops().filter((start) => start <= top).length - 1)
  }

  // The tab counts and the footer can differ: an offer ticked under two classes adds one to each
  // tab, but store.offers counts it once, both in the number and in the fare range.
  return (
    <div className={styles.place}>
      {(isRaised || height) && <div className={styles.overlay} aria-hidden="true" onClick={() => setRaised(false)} />}
      <section
        className={classNames(styles.panel, isRaised && styles.raised, height !== undefined && styles.held)}
        style={{ height }}
        {...handlers}
      >
        <button
          type="button"
          className={styles.handle}
          aria-label={isRaised ? '收起车型' : '展开车型'}
          onClick={() => setRaised(!isRaised)}
        >
          {isRaised && <Iconfont icon="fold-down" size={18} />}
        </button>
        <div className={styles.policy}>
          <CarPolicyBanner page={page} />
        </div>
        <div className={styles.body}>
          <SideTabList
            tabs={classes.map(({ VehicleName }) => VehicleName)}
            counts={classes.map(estimate.countOf)}
            tab={activeView}
            onTab={showClass}
          />
          <div ref={list} className={styles.list} onScroll={followScrolling}>
            {classes.map((each) => (
              <ClassSection key={each.MVehicleId} estimate={estimate} rideClass={each} />
            ))}
          </div>
        </div>
        <ChoiceRow page={page} />
        <BottomBar
          className={styles.bar}
          start={
            <div className={styles.total} aria-live="polite">
              <p>
                预估<b className={styles.range}>{fareRange(store.offers, ' ~ ')}</b>元
              </p>
              <p>已选择{store.offers.length}种车型</p>
            </div>
          }
        >
          <Button onClick={page.onSubmit}>立即呼叫</Button>
        </BottomBar>
      </section>
    </div>
  )
})
