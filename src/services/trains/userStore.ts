import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { ProductCategory } from '~/services/codes/productCategory'
import { aside } from '~/services/core/async/aside'
import { answered, explained, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { HandOff } from '~/services/core/navigation/HandOff'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { idOf, sameId } from '~/services/core/values/ids'
import type { RequestOf } from '~/services/methods'
import type { AccountRecord, DataAccessPermission, TokenUser } from '~/services/methods/account'
import type { RequestNote } from '~/services/methods/applications'
import type { Reason } from '~/services/methods/policy'
import type { TradeOrder } from '~/services/methods/trade'
import { globalData } from './globalData'
import type { ReasonEntry, TrainCostCenter } from './trainBooking'
import { qlpws } from './trains'

/** The person who books, as the train pages know them. */
export interface TrainUserRecord extends TokenUser {
  token: string
  costs: TrainCostCenter
  roleID?: number
  /** The user's ways of paying. */
  permission: DataAccessPermission[]
  /** The company's reasons for a trip and for a breach of the policy; each list ends with "自定义". */
  reasons: ReasonEntry[]
  policys: ReasonEntry[]
  policy?: ReasonEntry
  /** The user's rights to book for others. */
  Permissions?: { PropKey: string }[]
}

/** The user's account with the railway. */
export interface RailwayAccount {
  AccountNr: string
  PWD: string
}

/** The order whose ticket is changed. */
export interface TrainChangeOrder {
  soid: string
  paymentMethodID: number
  settlementTypeID: number
  order: Omit<TradeOrder, 'PlatformInfo'> & { PlatformInfo?: { PlatformUserName: string } }
  token: string
  /** The ids of the passengers to change, joined by commas. */
  index: string
  tradeID: string
  /** The number of the application under which the order was booked. */
  recordID: string
}

const userHandOff = new HandOff<TrainUserRecord>(globalData.userStorageKey)
const accountHandOff = new HandOff<{ accountName?: string }>(globalData.TRAINACOUNT12306)

const INVALID_TOKEN = '用户信息获取失败,token已失效'
const NOT_STORED = '数据保存失败，请重试'
const NO_ORDER = '是否改签?获取订单失败'

const withCustom = (reasons?: Reason[] | null): ReasonEntry[] => [
  ...(reasons ?? []),
  { ID: 0, ReasonContent: '自定义', Content: '' },
]

/** The person who books trains in this document. The search page signs them in; the pages after it `restore` them. */
export class UserStore {
  userInfo?: TrainUserRecord = undefined
  /** The railway account holds a password, and so never leaves the memory. */
  user12306?: RailwayAccount = undefined
  readonly #api

  constructor(api = qlpws.api) {
    this.#api = api
    makeAutoObservable(this, { userInfo: observableRef, user12306: false }, { autoBind: true })
  }

  /** Reads the user as the search page has left them. */
  async restore(): Promise<TrainUserRecord | undefined> {
    const user = await userHandOff.read()
    runInAction(() => {
      this.userInfo = sameId(user?.UserCode, AccountInfo.getUserInfo()?.Account) ? user : undefined
    })
    return this.userInfo
  }

  /** Signs in by a token, which has to be the signed-in account's own. After a failure nobody is signed in here. */
  async tokenLogin(token: string): Promise<Reply<TrainUserRecord>> {
    if (this.userInfo?.token === token) return answered(this.userInfo)
    let reply = await this.#readUser(token)
    if (reply.ok && !(await userHandOff.leave(reply.value))) reply = refused(NOT_STORED)
    if (!reply.ok) await userHandOff.drop().catch(() => undefined)
    runInAction(() => {
      this.userInfo = reply.ok ? reply.value : undefined
    })
    return reply
  }

  /** Signs in the user of the app. */
  async signIn(): Promise<Reply<TrainUserRecord>> {
    const UserCode = AccountInfo.getUserInfo()?.Account
    const made = await ServingClient.execute('QelApi.CRM.CreateAccessToken', { UserCode })
    return made.ok ? this.tokenLogin(made.value.AccessToken) : made
  }

  async #readUser(token: string): Promise<Reply<TrainUserRecord>> {
    const reply = await this.#api.user.queryAccessToken({ AccessToken: token })
    if (!reply.ok) return reply.failure === 'refused' ? explained(reply, INVALID_TOKEN) : reply
    const [user, account] = [reply.value.User, AccountInfo.getUserInfo()]
    if (!user || !account || !sameId(user.UserCode, account.Account)) return refused(INVALID_TOKEN)
    const [fields, Permissions] = await Promise.all([
      this.accountInfo(user, account),
      this.roles(account.Permission?.Role?.ID),
    ])
    return answered({ ...user, token, ...fields, Permissions })
  }

  /** What the signed-in account and its company add to the token's user. */
  async accountInfo({ CompanyCode }: TokenUser, { Phone, Email, CorpCode, MyInfo, Permission }: AccountRecord) {
    const [travel, breach] = await Promise.all([
      aside(this.#api.user.sysTravelReasonGetList({ CompanyCode })),
      aside(this.#api.user.sysPolicyReasonGetList({ CompanyCode })),
    ])
    const { CostID, CostName } = MyInfo?.Result?.CostDetail ?? {}
    return {
      PhoneNumber: Phone,
      Email,
      costs: { CostID, CostName, CompanyCode: CorpCode },
      roleID: Permission?.Role?.ID,
      permission: (Permission?.DataAccessPermissions ?? []).filter(({ OptionSysKey }) => OptionSysKey === 'Payment'),
      reasons: withCustom(travel?.Reasons),
      policys: withCustom(breach?.Reasons),
      policy: breach?.Reasons?.[0],
    }
  }

  async roles(RoleID?: number): Promise<TrainUserRecord['Permissions']> {
    const rights = RoleID === undefined ? undefined : await aside(this.#api.user.permissonsGet({ RoleID }))
    return rights?.DataList?.filter(({ PropKey }) => ['BookingFor_Custom', 'BookingFor_Organization'].includes(PropKey))
  }

  /** A new token for a page outside the app. */
  async getToken(): Promise<string | undefined> {
    const reply = await this.#api.user.createAccessToken({ User: this.userInfo })
    return reply.ok ? reply.value.AccessToken : undefined
  }

  /** The railway account that was saved last; null when there is none. */
  async getUserItems12306(): Promise<Reply<RailwayAccount | null>> {
    if (this.user12306) return answered(this.user12306)
    const UserCode = this.userInfo?.UserCode ?? ''
    return mapReply(await this.#api.user.accountInfoGet({ Accounts: UserCode }), ({ Accounts }) => {
      this.user12306 = Accounts?.find(({ AccountNo }) => idOf(AccountNo) === idOf(UserCode))?.PlatformAcounts?.at(-1)
      return this.user12306 ?? null
    })
  }

  getUser12306() {
    return accountHandOff.read()
  }

  delUser12306(): Promise<void> {
    return accountHandOff.drop()
  }

  /** Loads the train order of a trade, which the booking record takes to the pages of the change. */
  async getTrainChangeOrder(tradeID: string, index: string): Promise<Reply<TrainChangeOrder>> {
    if (!this.userInfo) return refused(INVALID_TOKEN)
    const { token, UserCode } = this.userInfo
    const reply = await this.#api.order.simTradeGet({ TradeID: tradeID, BookerID: UserCode })
    if (!reply.ok) return explained(reply, NO_ORDER)
    const { Trade } = reply.value
    const trains = (Trade?.Orders ?? []).filter(({ OrderType }) => Number(OrderType) === ProductCategory.Train)
    // Travellers who began a refund without the others have an order of their own since.
    const holdsThem = ({ Passengers }: TradeOrder) =>
      index.split(',').every((id) => Passengers?.some(({ ID }) => sameId(ID, id)))
    const found = trains.find(holdsThem) ?? trains[0]
    if (!found) return refused(NO_ORDER)
    const { PlatformInfo, ...order } = found
    return answered({
      soid: Trade.InnerID?.ID,
      paymentMethodID: Trade.PaymentMethodID,
      settlementTypeID: Trade.SettlementTypeID,
      // The railway password stays out of the storage.
      order: { ...order, PlatformInfo: PlatformInfo && { PlatformUserName: PlatformInfo.PlatformUserName } },
      token,
      index,
      tradeID,
      recordID: Trade.RecordID ?? '',
    })
  }

  async getRequestNoteByID(asked: RequestOf<'QelApi.Qel.Cost.RequestNoteByID'>): Promise<Reply<RequestNote>> {
    return mapReply(await this.#api.cost.noteByID(asked), ({ RequestNote: note }) => ({
      ...note,
      Participants: note.Participants ?? [],
      RequestNoteJourneys: note.RequestNoteJourneys ?? [],
    }))
  }
}

export const userStore = new UserStore()
