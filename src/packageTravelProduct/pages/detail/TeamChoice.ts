import { makeAutoObservable } from 'mobx'
import { Asked } from '~/services/core/async/Asked'
import { mapReply, readRows } from '~/services/core/backend/reply'
import type { ResultOf } from '~/services/methods'
import type { TeamBuyOption, TeamBuyUnit } from '~/services/methods/travel'
import { TourInfo } from '~/services/tours/tours'

/** A size of group, and the unit that such a group buys. */
export type TeamOption = TeamBuyOption & { unit: TeamBuyUnit }

const OPEN = 6

/** The group buy of the chosen unit: its sizes of group, the chosen one, and the groups of that size that run. */
export class TeamChoice {
  readonly Buy = new Asked<{ TeamBuys: TeamBuyOption[]; TeamBuyProgressPercentage?: number }>()
  readonly Data = new Asked<ResultOf<'QelApi.ProductCatalog.BookingTeamBuyByCondition'>>()
  /** The id of the group buy, and the code of the unit that is chosen in it. */
  id: string | undefined = undefined
  unitCode: string | undefined = undefined
  /** The `TeamBuyID` of the chosen size of group. */
  sizeID: string | undefined = undefined
  readonly #use

  constructor(use = TourInfo) {
    this.#use = use
    makeAutoObservable(this, { Buy: false, Data: false }, { autoBind: true })
  }

  /** The sizes of group that sell the chosen unit, smallest first. Where none names it, all of them sell their first. */
  get options(): TeamOption[] {
    const optionsWith = (isSold: (unit: TeamBuyUnit) => boolean) =>
      readRows(this.Buy.value?.TeamBuys, (option) => {
        const unit = option.TBProductSalesUnits?.find(isSold)
        return unit && { ...option, unit }
      })
    const own = optionsWith(({ PPSalesUnitCode }) => PPSalesUnitCode === this.unitCode)
    return own.length > 0 ? own : optionsWith(() => true)
  }

  /** The chosen size of group, at first the smallest. */
  get Item(): TeamOption | undefined {
    return this.options.find(({ TeamBuyID }) => TeamBuyID === this.sizeID) ?? this.options[0]
  }

  /** Takes over the group buy of the chosen unit, or none. It is loaded when it is another one, or had failed. */
  async teamBuy(id: string | undefined, unitCode = this.unitCode): Promise<void> {
    const shown = this.Item?.unit
    this.unitCode = unitCode
    if (id !== this.id || this.Buy.state === 'failed') {
      this.id = id
      this.sizeID = undefined
      this.Buy.clear()
      this.Data.clear()
      if (!id) return
      const activity = await this.Buy.ask(async () =>
        mapReply(await this.#use.teamBuy({ ID: id }), ({ TBActivityDetail }) => ({
          ...TBActivityDetail,
          TeamBuys: [...(TBActivityDetail?.TeamBuys ?? [])].sort(
            (one, other) => (one.PersonQty ?? 0) - (other.PersonQty ?? 0),
          ),
        })),
      )
      if (!activity) return
    }
    if (this.Item && this.Item.unit !== shown) void this.handerTeam(this.Item)
  }

  async handerTeam({ TeamBuyID, unit }: TeamOption): Promise<void> {
    this.sizeID = TeamBuyID
    // The groups of another size or unit must not be joined at this one's price.
    this.Data.clear()
    const asked = { ID: this.id ?? '', TeamBuyID, StatusID: OPEN, PPSalesUnitCode: unit.PPSalesUnitCode } as const
    await this.Data.ask(() => this.#use.teamBooking(asked))
  }
}
