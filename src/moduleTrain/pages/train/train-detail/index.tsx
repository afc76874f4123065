/*
 * Draws the detail page of one train from a TrainDetail model. Train makes the model from the
 * booking, starts its load and shows a failure, a placeholder, a notice or the train, depending on
 * the offer. The seat classes follow once the terms have come too. Taps go to the model's methods,
 * and the observers redraw what these change.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { BreachMark } from '~/components/trains/results/BreachMark'
import { BuyWays } from '~/components/trains/results/BuyWays'
import { TrainPageHead } from '~/components/trains/results/TrainPageHead'
import { CalendarNar } from '~/components/trains/search/CalendarNar'
import { TrainNumber } from '~/components/trains/TrainNumber'
import { TrainProcedure } from '~/components/trains/TrainProcedure'
import { withTrainBooking } from '~/components/trains/withTrainBooking'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { TrainDetail } from './TrainDetail'
import styles from './trainDetail.module.css'

/**
 * Serves both waits, first for the offer and then for the terms, so the page looks alike during
 * both.
 */
const placeholder = (
  <Card>
    <Skeleton rows={4} avatar={false} lines={1} />
  </Card>
)

/**
 * An observer of its own, because AskedView calls the function that renders it: what is read there
 * would not be tracked by Train.
 */
const SeatClasses = observer(({ page }: { page: TrainDetail }) => {
  // The offer may hold a train and still leave no rows, for instance when all its fares have a
  // price of 0.
  if (page.rows.length === 0) return <NoData text="暂无可预订的座席" />
  return (
    <Card rows>
      {page.rows.map((row, place) => {
        const { fare, label, action, look } = row
        // Compares places in page.rows, the same count that toggle receives below.
        const isOpen = page.checkedIdx === place
        // The key needs seat types that differ within a train. The arrow appears only on an open
        // "active" row, the one look that toggle closes again. An open row can still have its ways
        // disabled: when changing a ticket, a fare with canHb 1, no seats left and no presale is
        // "reservable", but its canBuy is false.
        return (
          <section key={fare.type} aria-label={fare.type}>
            <div className={styles.seat}>
              <div className={styles.name}>
                <h2>{fare.type}</h2>
                <BreachMark verdict={fare} />
              </div>
              <Price value={fare.price} />
              <span className={classes(styles.left, label && styles[label.tone])}>{label?.text}</span>
              <Button
                kind={isOpen ? 'row-second' : 'row'}
                className={classes(styles.action, !isOpen && look === 'reservable' && styles.reservable)}
                disabled={look === 'closed'}
                onClick={() => page.toggle(place)}
              >
                {action}
                {isOpen && look === 'active' && <Iconfont icon="arrow-up" size={10} />}
              </Button>
            </div>
            {isOpen && (
              <BuyWays
                className={styles.ways}
                ways={page.ways}
                price={fare.price}
                fees={page.fees.known}
                disabled={!row.canBuy}
                onBuy={(way) => void page.handleBuy(row, way)}
              />
            )}
          </section>
        )
      })}
    </Card>
  )
})

const Train = observer(({ booking }: { booking: TrainSearchFilter }) => {
  // The load starts with the model, so the first question for the train needs no call from here.
  const page = useModel(
    () => new TrainDetail(booking),
    (made) => made.load(),
  )
  // The effect does nothing by itself: it returns clear as its cleanup, which runs when the page
  // goes away or gets another model.
  useEffect(() => page.offer.clear, [page])
  const { offer, terms, filter } = page
  // The calendar stands outside the states below, so another day can be chosen even after a
  // failure or without tickets. The strict test for null matters: undefined means that no answer
  // is there, and must not show the notice about missing tickets.
  return (
    <Page>
      <TrainPageHead title={page.title}>
        {!booking.isAccompanyingLeader && (
          <TrainProcedure
            employees={booking.employees}
            isPrivate={booking.isPrivate}
            userPolicy={terms.value?.userPolicy ?? null}
          />
        )}
        <CalendarNar curDate={filter.travel_time} limits={booking} onChange={page.setDate} />
      </TrainPageHead>
      {offer.state === 'failed' && <FailedState text={offer.message} onRetry={page.fetch} />}
      {offer.state === 'loading' && <Cards>{placeholder}</Cards>}
      {offer.value === null && <NoData text="暂无票源，请选择其他日期" />}
      {offer.value && (
        <Cards>
          <TrainNumber trainDate={filter.travel_time} billing={offer.value.billing} isDefault={false} />
          <AskedView asked={terms} placeholder={placeholder}>
            {() => <SeatClasses page={page} />}
          </AskedView>
        </Cards>
      )}
    </Page>
  )
})

/**
 * Train cannot build its model without a booking, so it is exported only inside this wrapper.
 */
export default withTrainBooking('火车票详情', Train)
