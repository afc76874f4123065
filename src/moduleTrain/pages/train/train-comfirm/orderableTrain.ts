/*
 * Describes a chosen train to the confirmation that gets it ordered: its approval, the search for
 * a like order, the facts to gather first, the request, and the page that follows. `prepare`
 * refuses what is too late and collects the railway account, the insurance rates and the stations;
 * `posts` joins these facts with the approval status and builds one request. Whether that is a new
 * order or a change of tickets hangs on `changed`, which also decides where `find` looks. The
 * payment comes in as a function because it can still change after this object is made.
 */
import { pageUrl, redirectTo } from '~/platform/navigation'
import { bookedBefore } from '~/services/booking/bookedBefore'
import { bookingApproval } from '~/services/booking/bookingApproval'
import type { MadeOrder, Orderable, Post } from '~/services/booking/Confirmation'
import { findOrders } from '~/services/booking/findOrders'
import { ApproveStatus } from '~/services/codes/approvals'
import { ProductCategory } from '~/services/codes/productCategory'
import { aside } from '~/services/core/async/aside'
import { withoutResult } from '~/services/core/backend/readReply'
import { answered, mapReply, type Reply, refused, together } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type { AccountRecord } from '~/services/methods/account'
import type { InsuranceRate } from '~/services/methods/insurance'
import type { PassengerJournal } from '~/services/methods/orders'
import type { PaymentPair } from '~/services/payments/paymentMethods'
import {
  hasAlternates,
  haveAllLeft,
  isWaiting,
  TOO_LATE,
  ticketTimeLimit,
  verdictOf,
} from '~/services/trains/booking/grabbing'
import { arrivalOf, type ChosenTrain, departureOf, legsOf } from '~/services/trains/booking/trainLegs'
import { chosenInsurance } from '~/services/trains/booking/trainPrices'
import { globalData } from '~/services/trains/globalData'
import { codeOf, isEmployee, mainProof } from '~/services/trains/passengers/trainTravellers'
import { routeConfig } from '~/services/trains/routeConfig'
import { type StationMatch, trainCityStore } from '~/services/trains/search/trainCityStore'
import { trainHandOff } from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import {
  type RailwayAccount,
  type TrainChangeOrder,
  type TrainUserRecord,
  userStore,
} from '~/services/trains/userStore'
import { changeRequest } from './changeRequest'
import { findTrainChanges } from './findTrainChanges'
import { type OrderedTrain, type TrainFacts, trainOrder, trainPassengers } from './trainOrder'

const CHANGE_ACCEPTED = '000'

function journals(booking: ChosenTrain): PassengerJournal[] {
  const ProductType = ProductCategory.Train
  // A transfer names the stations of each train and gives its travel time for both dates.
  // Otherwise the legs give the times and the booking gives the cities. `??` falls back when there
  // is no transfer at all, not when its list is empty.
  const Segments =
    booking.transferDatas?.datas.map(({ travel_time, from_station, arrive_station }) => ({
      DepartureDate: travel_time,
      ArrivalDate: travel_time,
      DepartureCity: from_station,
      ArrivalCity: arrive_station,
      ProductType,
    })) ??
    legsOf(booking).map((leg) => ({
      DepartureDate: departureOf({ ...leg, day: leg.from_date }),
      ArrivalDate: arrivalOf({ ...leg, day: leg.from_date }, 'YYYY-MM-DDTHH:mm'),
      DepartureCity: booking.form_city,
      ArrivalCity: booking.arrivel_city,
      ProductType,
    }))
  // Each traveller is checked with the same segments. One without a main proof goes in with a null
  // number.
  return booking.employees.map((traveller) => ({
    Name: traveller.PersonName,
    CertNr: mainProof(traveller)?.Value ?? null,
    Segments,
  }))
}

/** The stations with their cities, which journeys with a transfer do not name. An order can do without them. */
async function stationsOf({ transferDatas }: ChosenTrain): Promise<Reply<StationMatch[]>> {
  // Nothing is asked for without a transfer. A lookup that yields nothing becomes an empty list,
  // so it does not stop `prepare`.
  return answered((transferDatas && (await aside(trainCityStore.stations()))) ?? [])
}

/** Looks for an order of the same journey. */
const checkDuplicateOrder = (booking: ChosenTrain) =>
  bookedBefore(journals(booking), (content = '该旅客的火车票行程已经下单，是否继续下单？') => ({
    title: '重复订单提醒',
    content,
  }))

async function railwayAccount({ items, isChange }: ChosenTrain): Promise<Reply<RailwayAccount | undefined>> {
  // A change, or a ticket of another kind, needs no railway account and gets `undefined`. Where
  // one is needed, a reply without an account becomes a refusal, which tells the traveller to log
  // in first.
  if (isChange || items.flag !== globalData.ticketTypesEnums.VERIFIBUY) return answered(undefined)
  const reply = await userStore.getUserItems12306()
  if (!reply.ok) return reply
  return reply.value ? answered(reply.value) : refused('尚未登录12306账号，请返回登录后再提交')
}

async function get_insuranceQuery(booking: ChosenTrain): Promise<Reply<InsuranceRate[]>> {
  const insurance = chosenInsurance(booking)
  if (!insurance) return answered([])
  const { ProductCode, PlanCode } = insurance
  // One query for each leg, from its day to the day of its arrival: a train that leaves on 1 May
  // at 23:30 and arrives at 01:00 is insured until 2 May. `Promise.all` keeps the order of the
  // legs.
  const replies = await Promise.all(
    legsOf(booking).map((leg) =>
      qlpws.api.insurance.query({
        Start: leg.day,
        End: arrivalOf(leg, 'YYYY-MM-DD'),
        InsuredType: 'IND',
        ProductCode,
        PlanCode,
      }),
    ),
  )
  // The first rate of a reply counts. A failed reply, or one without rates, adds nothing, so two
  // legs with one rate give 1 against 2 below, and the order is refused rather than sent with a
  // leg uninsured.
  const rates = replies.flatMap((reply) => (reply.ok && reply.value.InsuranceRates?.[0]) || [])
  return rates.length === replies.length ? answered(rates) : refused('保险费率获取失败，请重试，或返回取消保险')
}

/** Sends the order of one train, or of two. */
function submit(ordered: OrderedTrain): Post<MadeOrder> {
  // Built once, outside the returned function: calling that function again sends the same order,
  // not a newly built one.
  const SaleOrder = trainOrder(ordered)
  return async () => {
    const reply = await qlpws.api.order.save({ IsUsePSOAssign: true, SaleOrder })
    // A success without an order number is not taken for a made order, since `finish` needs the
    // number for the next page.
    if (reply.ok && !reply.value.SOShortNr) return withoutResult('outcome', reply.message)
    return mapReply(reply, ({ ID, SOShortNr }) => ({ ID, SOShortNr }))
  }
}

function trainToChange(ordered: OrderedTrain, changed: TrainChangeOrder): Post<MadeOrder> {
  const SOShortNr = changed.tradeID
  const request = changeRequest(ordered, changed)
  return async () => {
    const reply = await qlpws.api.order.toChange(request)
    if (!reply.ok) return reply
    const { return_code, new_psoid: PSOID, new_merchant_order_id: PSOShortNr } = reply.value
    // The call can succeed while the change itself is turned down, so the code in the reply
    // decides.
    if (return_code !== CHANGE_ACCEPTED) return refused('改签申请失败')
    // A change keeps the number of the order it belongs to. The new ticket is named in `changes`,
    // whose first number `finish` passes on.
    return answered({ SOShortNr, ID: '', changes: [{ PSOID, PSOShortNr }] })
  }
}

async function findChanges(
  booking: ChosenTrain,
  { tradeID: SOShortNr }: TrainChangeOrder,
): Promise<Reply<MadeOrder[]>> {
  // Each standing change becomes an entry of its own under the same order number.
  return mapReply(await findTrainChanges(SOShortNr, booking), (numbers) =>
    numbers.map((PSOShortNr) => ({ SOShortNr, changes: [{ PSOShortNr }] })),
  )
}

/** A train booking, or the change of a ticket, on its way to the order. `payment` says how it is paid just now. */
export function orderableTrain(
  booking: ChosenTrain,
  user: AccountRecord,
  booker: TrainUserRecord,
  payment: () => PaymentPair,
): Orderable<MadeOrder, TrainFacts> {
  const { employees, isPrivate, isAccompanyingLeader } = booking
  const changed = booking.isChange ? booking.changeOrder : undefined
  // The number of the changed order, the trains and their days make up the subject, as in
  // `270,G12027-05-01`. For a new booking the first part is empty, which keeps it apart from a
  // change to the same train.
  return {
    subject: [changed?.tradeID, legsOf(booking).map(({ train_code, day }) => train_code + day)].join(),
    travellers: employees.map(codeOf),
    isChange: booking.isChange,
    sending: changed ? '改签申请中...' : '订单提交中...',
    namesApprovers: true,
    // The payment is read on each call, so an approval asked for after another choice sees the new
    // one. Outsiders are not listed by code; they show in `hasOutsiders`.
    approval: () =>
      bookingApproval(
        {
          category: ProductCategory.Train,
          isPrivate,
          application: isAccompanyingLeader ? { IsAccompanyingLeader: true } : undefined,
          costCentre: booking.cost?.CostID ?? null,
          isAgainstPolicy: verdictOf(booking).contentStatus,
          payment: payment(),
          travellers: employees.filter(isEmployee).map(codeOf),
          hasOutsiders: !employees.every(isEmployee),
        },
        user,
      ),
    duplicate: changed ? undefined : () => checkDuplicateOrder(booking),
    // A change is looked for inside the order it belongs to. A new order is searched by the names
    // as the order writes them, which can differ from `PersonName`: a passport holder may be
    // LI/LEI there.
    find: () =>
      changed
        ? findChanges(booking, changed)
        : findOrders({
            category: ProductCategory.Train,
            travellers: trainPassengers(booking).map(({ PassengerName }) => PassengerName),
            departures: legsOf(booking).map(departureOf),
          }),
    isDuplicateOptional: true,
    async prepare() {
      // The two checks of time come first, so a booking that is too late is refused before
      // anything is asked for. A limit equal to the present moment is already over.
      if (momentOf(ticketTimeLimit(booking)) <= Date.now()) return refused('抢票截至时间已过，请返回重新选择')
      if (haveAllLeft(booking)) return refused(TOO_LATE)
      return together<TrainFacts>({
        railwayAccount: railwayAccount(booking),
        rates: get_insuranceQuery(booking),
        stations: stationsOf(booking),
      })
    },
    // The payment is read here once more, at the moment the request is built.
    posts({ CustomerApproveStatusID: status }, facts) {
      const ordered = { ...facts, booking, user, booker, status, payment: payment() }
      return [changed ? trainToChange(ordered, changed) : submit(ordered)]
    },
    dropRecords: () => [trainHandOff.drop()],
    finish({ made: [{ SOShortNr, changes }], CustomerApproveStatusID, lacksApprovers }) {
      // A new order goes on to the issuing of tickets if it needs no approval, has no alternates
      // and does not wait for tickets. Everything else, a change included, ends on the success
      // page.
      const isSeatedNow =
        !changed && CustomerApproveStatusID !== ApproveStatus.Needed && !hasAlternates(booking) && !isWaiting(booking)
      redirectTo({
        url: isSeatedNow
          ? pageUrl('/moduleTrain/pages/train/ticket-issue/index', { orderID: SOShortNr })
          : routeConfig.routes.Success(SOShortNr, changes?.[0]?.PSOShortNr ?? '', lacksApprovers),
      })
    },
  }
}
