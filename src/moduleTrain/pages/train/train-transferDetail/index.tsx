/*
 * Shows a journey with one change: both trains with the stay between them, the seat classes of
 * each as tiles, the total price and a popup with the ways to buy. The state lives in
 * TrainTransferDetail, and taps go to its `choose`, `next` and `handleBuy`. The head needs only
 * the query and appears at once, while the rest waits until AskedView hands over the loaded pair.
 * Its parts are observers, so a change to the seats or the popup redraws them.
 */
import { observer } from 'mobx-react-lite'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { useModel } from '~/components/kit/useModel'
import { BreachMark } from '~/components/trains/results/BreachMark'
import { BuyWays } from '~/components/trains/results/BuyWays'
import { TrainPageHead } from '~/components/trains/results/TrainPageHead'
import { TrainProcedure } from '~/components/trains/TrainProcedure'
import { TrainVoyage } from '~/components/trains/TrainVoyage'
import { withTrainBooking } from '~/components/trains/withTrainBooking'
import { monthAndDay } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import { availabilityText } from '~/services/trains/results/seatCounts'
import { isShownFare } from '~/services/trains/results/trainOffer'
import type { TrainSearchFilter, TransferTrain } from '~/services/trains/trainBooking'
import { getDuration } from '~/services/trains/trainTimes'
import { type TrainPair, TrainTransferDetail } from './TrainTransferDetail'
import styles from './transferDetail.module.css'

/**
 * Passes its own unit words, so durations on this page read with 时 and 分.
 */
const inWords = (minutes: number) => getDuration(minutes, ['时', '分'])

/**
 * Only the first train gets a `note`, the duration of the whole journey; for the second the span
 * stays empty.
 */
const Leg = ({ number, train, note }: { number: number; train: TransferTrain; note?: string }) => (
  <div className={styles.leg}>
    <p className={styles.day}>
      <span className={styles.number}>{number}</span>
      {monthAndDay(train.travel_time)} {weekdayOf(train.travel_time)}出发
      <span className={styles.note}>{note}</span>
    </p>
    <TrainVoyage showSchedule rowData={train} />
  </div>
)

/**
 * Whether the change is within one station is decided by comparing names: where the first train
 * arrives against where the second departs. Equal names read 同站, different ones 同城. A tile counts
 * as pressed when `page.seats` holds that very fare object, so the fares must come from the loaded
 * pair as they are. A copy with the same values would show as not chosen, and a second tap on it
 * would not take the choice back.
 */
const Choice = observer(({ page, transfer: { legs, terms } }: { page: TrainTransferDetail; transfer: TrainPair }) => (
  <>
    <Cards>
      <Card>
        <Leg number={1} train={legs[0]} note={`全程${inWords(page.mid.cost_time)}`} />
        <p className={styles.change}>
          <Tag tone="amber">中转</Tag>
          {legs[0].arrive_station === legs[1].from_station ? '同站' : '同城'}换乘，换乘停留{' '}
          {inWords(page.mid.change_time)}
        </p>
        <Leg number={2} train={legs[1]} />
      </Card>
      {legs.map(({ trainDatas, train_code }, leg) => {
        // filter keeps the original fare objects, which the comparison with `page.seats` relies
        // on. A class that passes but has no seats left still appears, with its button disabled
        // and without a BreachMark. If nothing passes, the card shows a sentence above an empty
        // list.
        const fares = trainDatas.filter((fare) => isShownFare(fare, terms))
        return (
          <Card key={leg} title={`第${leg + 1}程`} text={train_code}>
            {fares.length === 0 && '暂无可预订的座席'}
            <ul className={styles.tiles} aria-label={`第${leg + 1}程`}>
              {fares.map((fare) => (
                <li key={fare.type}>
                  <button
                    type="button"
                    className={styles.tile}
                    aria-pressed={page.seats[leg] === fare}
                    disabled={!fare.num}
                    onClick={() => page.choose(leg, fare)}
                  >
                    <b>{fare.type}</b>
                    <span>
                      ￥{fare.price} {availabilityText(fare.num, '剩')}
                    </span>
                  </button>
                  {Boolean(fare.num) && <BreachMark verdict={fare} />}
                </li>
              ))}
            </ul>
          </Card>
        )
      })}
    </Cards>
    <Toolbar
      renderContent={
        <span>
          车票总价：
          <Price value={page.total} />
        </span>
      }
      buttonList={[{ text: '下一步', primary: true, onClick: page.next }]}
    />
    {page.buyVisible && (
      <FloatLayout defaultPopup title="选择购票方式" onClose={page.closeWays}>
        {page.ways.length > 0 ? (
          <BuyWays ways={page.ways} price={page.total} trains={2} fees={page.fees.known} onBuy={page.handleBuy} />
        ) : (
          <NoData text="暂无可用的购票方式" />
        )}
      </FloatLayout>
    )}
  </>
))

/**
 * The title runs from the first train's departure station to the second one's arrival station,
 * leaving out the station of the change. Until the terms have arrived, or if reading them fails,
 * TrainProcedure gets null as the policy. It is left out altogether for an accompanying leader.
 */
const Journey = observer(({ booking }: { booking: TrainSearchFilter }) => {
  // The model reads the page's query once, when it is built, so later renders keep the same two
  // trains.
  const page = useModel(
    () => new TrainTransferDetail(booking),
    (made) => made.load(),
  )
  return (
    <Page>
      <TrainPageHead title={`${page.trains[0].from_station}-${page.trains[1].arrive_station}`}>
        {!booking.isAccompanyingLeader && (
          <TrainProcedure
            employees={booking.employees}
            isPrivate={booking.isPrivate}
            userPolicy={page.transfer.value?.terms.userPolicy ?? null}
          />
        )}
      </TrainPageHead>
      <AskedView
        asked={page.transfer}
        placeholder={
          <Cards>
            <Card>
              <Skeleton rows={4} avatar={false} />
            </Card>
          </Cards>
        }
      >
        {(transfer) => <Choice page={page} transfer={transfer} />}
      </AskedView>
    </Page>
  )
})

export default withTrainBooking('火车票详情', Journey)
