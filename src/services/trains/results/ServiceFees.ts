/*
 * Finds out what a company is charged for each way of buying a train ticket, and holds the answer
 * where a page can observe it. `load` sends the question and keeps its promise, and a good reply
 * ends up in `known`. `settle` is for the moment when the fees are needed: it waits for that
 * promise, asks once more if nothing came, and falls back on the standard fee. A refused reply
 * leaves `known` as it was.
 */
import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import { ProductCategory } from '~/services/codes/productCategory'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { PATIENCE } from '~/services/core/async/aside'
import { within } from '~/services/core/async/within'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { globalData } from '~/services/trains/globalData'
import type { TrainServiceFee } from '~/services/trains/trainBooking'
import { readNumber } from './seatCounts'

/**
 * A price that cannot be read counts as 0, since `readNumber` gives NaN for it; "12.5" becomes
 * 12.5.
 */
const fee = (BuyWay: TrainBuyWay, DataSource: string, price: unknown): TrainServiceFee => ({
  BuyWay,
  DataSource,
  ProductCategoryID: ProductCategory.Train,
  ServicePrice: readNumber(price) || 0,
})

const standardFee = fee(TrainBuyWay.Exempt, 'JX', globalData.MHYPRICE)

export const feeOf = (fees: readonly TrainServiceFee[], way: TrainBuyWay): number =>
  fees.find(({ BuyWay }) => BuyWay === way)?.ServicePrice ?? 0

async function readFees(ways: readonly TrainBuyWay[]): Promise<Reply<TrainServiceFee[]>> {
  // An empty list is still an answer: `known` is then set, and `settle` returns it without the
  // standard fee.
  if (ways.length === 0) return answered([])
  const CompanyCode = AccountInfo.getUserInfo()?.CorpCode ?? ''
  const reply = await ServingClient.execute('QelApi.CRM.ProductConfigureGet', { CompanyCode })
  return mapReply(reply, ({ ProductConfigures }) => {
    const contents = (ProductConfigures ?? []).map((entry) => entry?.ProductExtraContent)
    // The first entry with a non-empty `ServiceFeeV2` decides alone; the lists of later entries
    // are not merged in.
    const byWay = contents.find((content) => content?.ServiceFeeV2?.length)?.ServiceFeeV2
    if (byWay) {
      // `feeOf` compares `BuyWay` with `===`, so a way left as text would not be found and its fee
      // would read as 0.
      return byWay.map((entry) => ({
        ...entry,
        BuyWay: Number(entry.BuyWay),
        ServicePrice: readNumber(entry.ServicePrice) || 0,
      }))
    }
    // Without such a list only the first entry's `ServiceFee` is looked at, and only for a page
    // that offers the railway account.
    const own = ways.includes(TrainBuyWay.RailwayAccount) && contents[0]?.ServiceFee
    return own ? [standardFee, fee(TrainBuyWay.RailwayAccount, 'LT', own.ServicePrice)] : [standardFee]
  })
}

/** The company's fees for the ways of buying that a page offers. The seats are shown without waiting for them. */
export class ServiceFees {
  /** Missing until they have come. */
  known: TrainServiceFee[] | undefined = undefined
  #asking: Promise<void> | undefined
  readonly #ways: readonly TrainBuyWay[]

  constructor(ways: readonly TrainBuyWay[]) {
    this.#ways = ways
    makeAutoObservable(this, { known: observableRef }, { autoBind: true })
  }

  load(): Promise<void> {
    this.#asking = this.#ask()
    return this.#asking
  }

  async #ask(): Promise<void> {
    const reply = await readFees(this.#ways)
    if (reply.ok)
      runInAction(() => {
        // The code after an `await` is no longer part of a MobX action, hence the wrapper around
        // the change.
        this.known = reply.value
      })
  }

  /** What is charged for a purchase: where no answer comes, also to a second question, the standard fee. */
  async settle(): Promise<TrainServiceFee[]> {
    // A question that is already under way is waited for, not sent again.
    if (!this.known) await within(PATIENCE, this.#asking ?? this.load())
    // Meanwhile the first question may still be answered.
    if (!this.known) await within(PATIENCE, Promise.race([this.load(), when(() => this.known !== undefined)]))
    // The fallback is not stored in `known`, so a later call tries the backend again.
    return this.known ?? [standardFee]
  }
}
