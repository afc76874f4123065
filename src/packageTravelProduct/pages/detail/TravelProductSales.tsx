/*
 * Draws the loaded packages as tabs and, under the open one, its series followed by its single
 * units. What is open and chosen lives in the store's `choice`; the component holds only the unit
 * whose terms are shown and the stock calendar of a presale's unit. A tap on a tab, a series or a
 * unit changes the choice first and then has the store load what belongs to the unit that is
 * current now.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tick } from '~/components/kit/forms/Tick'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { RichText } from '~/components/kit/text/RichText'
import { Calendar } from '~/components/tours/detail/Calendar'
import { SaleCountDown } from '~/components/tours/SaleCountDown'
import { isWhiteSpace } from '~/services/core/values/formatHtml'
import { amountText } from '~/services/core/values/money'
import type { PriceCalendar } from '~/services/tours/PriceCalendar'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import type { SalesSeriesEntry, SalesUnitEntry } from './salesTree'
import type { TravelDetailStore } from './TravelDetailStore'
import styles from './TravelProductSales.module.css'

/**
 * A started flash sale goes before a group buy, which counts here whether it has started or not.
 * With a flash price of 80 and a `SalesPrice` of 100, the row shows 80 and gives 100 as the
 * original price.
 */
function UnitPrice({ unit }: { unit: SalesUnitEntry }) {
  const { kill, team, SalesPrice, MarketPrice = 0 } = unit
  const sale = kill?.isStarted ? kill : team
  // A sale whose price is missing or 0 falls through to the ordinary price below.
  if (sale?.price)
    return (
      <span className={styles.price}>
        <span>
          {sale === kill ? '秒杀价' : '拼团价'}{' '}
          <Price size="medium" value={sale.price} unit={sale === kill ? '' : '起'} />
        </span>
        原价¥{amountText(SalesPrice)}
      </span>
    )
  // The comparison turns a missing market price into `false`, which React leaves out; a bare
  // `MarketPrice &&` would print the 0.
  return (
    <span className={styles.price}>
      <Price size="medium" value={amountText(SalesPrice)} />
      {MarketPrice > 0 && (
        <span>
          市场价<s>¥{MarketPrice}</s>
        </span>
      )}
    </span>
  )
}

interface UnitRowProps {
  unit: SalesUnitEntry
  isChosen: boolean
  /** The unit is a member of a series, of which several can be chosen. */
  isMember?: boolean
  onChoose: () => void
  /** The line under the unit's name. */
  children: ReactNode
}

function UnitRow({ unit, isChosen, isMember, onChoose, children }: UnitRowProps) {
  // To be named with a countdown, a group buy must have started too. If both sales run, the flash
  // sale is found first.
  const sale = [unit.kill, unit.team].find((each) => each?.isStarted)
  return (
    <li className={classes(styles.unit, isChosen && styles.chosen)}>
      {sale && (
        <p className={styles.sale}>
          该套餐正在{sale === unit.kill ? '秒杀' : '拼团'}
          <SaleCountDown end={sale.end} prefix="距结束仅剩" />
        </p>
      )}
      <div className={styles.row}>
        {!isMember && <Tick checked={isChosen} />}
        <div className={styles.texts}>
          <button type="button" className={styles.name} aria-pressed={isChosen} onClick={onChoose}>
            {unit.DisplayName}
          </button>
          <p className={styles.facts}>{children}</p>
        </div>
        <UnitPrice unit={unit} />
        {isMember && <span className={styles.state}>{isChosen ? '已选' : '选择'}</span>}
      </div>
    </li>
  )
}

const Terms = ({ unit, onClose }: { unit: SalesUnitEntry; onClose: () => void }) => (
  <FloatLayout defaultPopup title="退订须知" onClose={onClose}>
    {[
      ['优惠信息', unit.PreferentialInfo],
      ['退订说明', unit.PolicyInfo],
    ].map(([title, text = '']) => (
      <section key={title} className={styles.terms}>
        <h3>{title}</h3>
        <RichText content={isWhiteSpace(text) ? `暂无${title}` : text} />
      </section>
    ))}
  </FloatLayout>
)

/** The packages of the chosen day, each with its series and its single units. */
export const TravelProductSales = observer(({ store }: { store: TravelDetailStore }) => {
  const { choice, isPresale } = store
  // Reading these here makes the observer draw again when packages come or another one is opened.
  // `openPackage` falls back to the first package, so it is undefined only when there are none.
  const { sales, packages, openPackage } = choice
  const [terms, setTerms] = useState<SalesUnitEntry>()
  // Set from a tap and not worked out while drawing, because `handlePresaleQty` starts a request
  // with each call.
  const [stock, setStock] = useState<PriceCalendar>()

  // Wraps a change of the choice into a handler. `act` must run first: `handleUnit` reads the
  // current unit at once and would otherwise load the group buy and calendar of the one before. In
  // a presale it loads nothing.
  const thenFollow = (act: () => void) => () => {
    act()
    void store.handleUnit()
  }
  const termsLink = (unit: SalesUnitEntry) => (
    <Button kind="link" onClick={() => setTerms(unit)}>
      退订须知
    </Button>
  )

  // The header ticks chosen members even while the series is closed, as after `preselect`, which
  // chooses a unit but opens no series. Members at 120, 90 and 150 give a price from 90; an empty
  // series shows none, since `Math.min()` of nothing is `Infinity`.
  function seriesRow(series: SalesSeriesEntry) {
    const { Code, DisplayName, StockQty, UnitSales } = series
    const isOpen = Code === choice.seriesCode
    return (
      <li key={Code}>
        <button
          type="button"
          className={classes(styles.row, styles.series)}
          aria-expanded={isOpen}
          onClick={thenFollow(() => choice.openSeries(series))}
        >
          <span className={styles.texts}>
            {DisplayName}
            <span className={styles.facts}>
              <span>使用条款&gt;</span>
              {StockQty}
              {UnitSales.filter(choice.isChosen).map((unit) => (
                <span key={unit.Code} className={styles.ticked}>
                  <Iconfont icon="check" /> {unit.DisplayName}
                </span>
              ))}
            </span>
          </span>
          {UnitSales.length > 0 && (
            <Price size="medium" unit="起" value={amountText(Math.min(...UnitSales.map((unit) => unit.SalesPrice)))} />
          )}
          <Iconfont icon={isOpen ? 'arrow-up' : 'arrow-down'} color="var(--text-3)" />
        </button>
        {isOpen && (
          <ul className={styles.units}>
            {UnitSales.map((unit) => (
              <UnitRow
                key={unit.Code}
                unit={unit}
                isMember
                isChosen={choice.isChosen(unit)}
                onChoose={thenFollow(() => choice.toggleMember(unit))}
              >
                {termsLink(unit)}
              </UnitRow>
            ))}
          </ul>
        )}
      </li>
    )
  }

  // Choosing a single unit closes the open series and replaces all that was chosen. Stock is
  // tested by type, so that 0 is still shown; it is left out during a flash sale and for a unit
  // with a group buy.
  const singleRow = (unit: SalesUnitEntry) => (
    <UnitRow
      key={unit.Code}
      unit={unit}
      isChosen={choice.isChosen(unit)}
      onChoose={thenFollow(() => choice.chooseSingle(unit))}
    >
      {unit.PassengerTypeDisplayName && <span>{unit.PassengerTypeDisplayName}</span>}
      {termsLink(unit)}
      {isPresale && unit.PassengerTypeDisplayName && (
        <Button kind="link" onClick={() => setStock(store.handlePresaleQty(unit))}>
          可预约库存
          <Iconfont />
        </Button>
      )}
      {typeof unit.Stock === 'number' && !unit.kill?.isStarted && !unit.team && (
        <span className={classes(unit.Stock >= 0 && styles.few)}>{QlpTravelApi.getStockDisplay(unit.Stock)}</span>
      )}
    </UnitRow>
  )

  // `indexOf` finds the tab because `openPackage` is itself an element of `packages`. The handler
  // from `thenFollow` is called on the spot, as the package comes only with the tap.
  const content = openPackage ? (
    <div className={styles.packages} aria-busy={sales.state === 'loading'}>
      <ButtonBar
        plain
        scroll
        className={styles.tabs}
        tabs={packages.map((sale) => ({ title: sale.DisplayName, sale }))}
        activeTab={packages.indexOf(openPackage)}
        onTabClick={(_, { sale }) => thenFollow(() => choice.open(sale))()}
      />
      <ul className={styles.units}>
        {openPackage.BaseUnitSales.map(seriesRow)}
        {openPackage.CommonUnits.map(singleRow)}
      </ul>
    </div>
  ) : (
    <NoData line text="此产品没有销售单元" />
  )

  // `retryUnits` can be passed bare because the store binds its methods. Picking a day in the
  // stock calendar just closes it: the choice stays as it was.
  return (
    <Card title="套餐选择" showBorder={false}>
      <AskedView asked={sales} onRetry={store.retryUnits} placeholder={<Skeleton rows={2} avatar={false} />}>
        {() => content}
      </AskedView>
      {terms && <Terms unit={terms} onClose={() => setTerms(undefined)} />}
      {stock && (
        <Calendar
          calendar={stock}
          isPresale
          handleChooseDate={() => setStock(undefined)}
          onBack={() => setStock(undefined)}
        />
      )}
    </Card>
  )
})
