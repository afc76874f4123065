import { makeAutoObservable, observableRef } from 'mobx'
import { Asked } from '~/services/core/async/Asked'
import { mapReply, readRows } from '~/services/core/backend/reply'
import type { ResultOf } from '~/services/methods'
import type { TeamBuyOption, TeamBuyUnit } from '~/services/methods/travel'
import { TourInfo } from '~/services/tours/tours'

/** A size of group, and the unit that such a group buys. */
export type TeamOption = TeamBuyOption & { unit: TeamBuyUnit }

const OPEN = 6

function toOption(option: TeamBuyOption): TeamOption | undefined {
  const unit = option.TBProductSalesUnits?.[0]
  return unit && { ...option, unit }
}

/** The group buy of the chosen unit: its sizes of group, the chosen one, and the groups of that size that run. */
export class TeamChoice {
  readonly Buy = new Asked<{ TeamBuys: TeamOption[]; TeamBuyProgressPercentage?: number }>()
  readonly Data = new Asked<ResultOf<'QelApi.ProductCatalog.BookingTeamBuyByCondition'>>()
  Item: TeamOption | undefined = undefined
  /** The id of the group buy. */
  id: string | undefined = undefined
  readonly #use

  constructor(use = TourInfo) {
    this.#use = use
    makeAutoObservable(this, { Buy: false, Data: false, Item: observableRef }, { autoBind: true })
  }

  /** Loads another group buy, or none. Its smallest size of group is chosen. */
  async teamBuy(id: string | undefined): Promise<void> {
    if (id === this.id && this.Buy.state !== 'failed') return
    this.id = id
    this.Item = undefined
    this.Buy.clear()
    this.Data.clear()
    if (!id) return
    const activity = await this.Buy.ask(async () =>
      mapReply(await this.#use.teamBuy({ ID: id }), ({ TBActivityDetail }) => ({
        ...TBActivityDetail,
        TeamBuys: readRows(TBActivityDetail?.TeamBuys, toOption).sort(
          (one, other) => (one.PersonQty ?? 0) - (other.PersonQty ?? 0),
        ),
      })),
    )
    const smallest = activity?.TeamBuys[0]
    if (smallest) void this.handerTeam(smallest)
  }

  async handerTeam(option: TeamOption): Promise<void> {
    this.Item = option
    // The groups of another size must not be joined at this one's price.
    this.Data.clear()
    const { TeamBuyID, unit } = option
    const asked = { ID: this.id ?? '', TeamBuyID, StatusID: OPEN, PPSalesUnitCode: unit.PPSalesUnitCode } as const
    await this.Data.ask(() => this.#use.teamBooking(asked))
  }
}
