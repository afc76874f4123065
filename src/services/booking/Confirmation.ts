import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { type ModalOptions, showModal, showNotice } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { hideLoading, showLoading } from '~/platform/overlay'
import { reportProblem } from '~/platform/problems'
import { settings } from '~/platform/settings'
import { addApproveRouting, type RoutedOrder } from '~/services/approvals/addApproveRouting'
import { type ApprovalLevel, approvalLevels } from '~/services/approvals/approvalLevels'
import { ApproveStatus } from '~/services/codes/approvals'
import { Latest } from '~/services/core/async/Latest'
import { lookFor } from '~/services/core/async/lookFor'
import { NewRows } from '~/services/core/async/NewRows'
import {
  answered,
  explained,
  type Failed,
  guarded,
  mapReply,
  type Reply,
  refused,
  together,
} from '~/services/core/backend/reply'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { PSOInfo } from '~/services/methods/orders'
import { bookingTexts } from '~/services/texts/bookingTexts'
import type { BookingApproval } from './bookingApproval'

/**
 * What the order system has made. A product adds what its last page needs. The record is stored, and so outlives a
 * reload.
 */
export interface MadeOrder {
  SOShortNr: string
  /** The order's id, with which its approvers are written. An order that was found after a lost answer has none yet. */
  ID?: RoutedOrder['SOID']
  /** The product orders that a change has made: each has approvers of its own, who are written to its `PSOID`. */
  changes?: readonly (Pick<PSOInfo, 'PSOShortNr'> & Partial<PSOInfo>)[]
}

/** Sends one of the prepared requests. */
export type Post<Made> = () => Promise<Reply<Made>>

export interface Outcome<Made> {
  /** What each post has made. */
  made: [Made, ...Made[]]
  CustomerApproveStatusID: BookingApproval['CustomerApproveStatusID']
  /** The order waits for an approval, but its approvers may not have been written. */
  lacksApprovers?: true
}

/** What a product brings to the way from "提交" to its order. */
export interface Orderable<Made extends MadeOrder = MadeOrder, Prepared = undefined> {
  /** Tells this booking from others, also when its form is filled in again: what is booked, and for when. */
  subject: string
  /** For whom it is booked, where the form remembers that. */
  travellers?: readonly string[]
  /** Tickets of an existing order are changed: no new order is made. */
  isChange?: boolean
  /** The text that covers the page while the order is sent. */
  sending?: string
  /** The approval that the booking needs as it stands; mostly `bookingApproval`. */
  approval(): Promise<Reply<BookingApproval>>
  /** Whether the routing carries the approvers' names beside their codes. */
  namesApprovers?: boolean
  /** Asks whether a traveller has booked the same before, and answers the question to put to the user then. */
  duplicate?(): Promise<Reply<ModalOptions | undefined>>
  /** Whether the order still goes out when `duplicate` gets no answer. */
  isDuplicateOptional?: boolean
  /**
   * All orders, or changes of the tickets, that are like this one and stand now. After a lost answer the one that has
   * joined them is what was sent.
   */
  find(): Promise<Reply<Made[]>>
  /** Asks for what else the order has to know, at the same time as the approval. Its failure stops the order. */
  prepare?(): Promise<Reply<Prepared>>
  /**
   * Builds the requests to send, mostly one. Several go one by one, and after a failure only the rest is sent again.
   */
  posts(approval: BookingApproval, prepared: Prepared): Post<Made>[]
  /** Drops what the booking's pages have left for each other, once the order is made. */
  dropRecords(): Promise<unknown>[]
  /** Opens the page on which the booking ends. */
  finish(outcome: Outcome<Made>): unknown
}

/** A request that was posted and never answered: it may have arrived. */
interface Lost {
  at: number
  /** What was like it before the first such request; missing where nothing that is found could be certain. */
  known?: string[]
}

/**
 * How far a booking has come. It is written down before and after each step that a reload could cut. It outlives an update
 * of the pages: what an earlier version has written must keep its meaning, above all `lost`.
 */
interface Progress<Made> {
  /** What is booked, for when and for whom. */
  subject: string
  /** The same without the travellers. */
  trip: string
  lost?: Lost
  status: BookingApproval['CustomerApproveStatusID']
  levels: ApprovalLevel[]
  made: Made[]
  /** Whether all requests have gone through. */
  isComplete: boolean
  /** Orders whose approvers are still to be written. */
  owed: RoutedOrder[]
  lacksApprovers?: true
}

const progressRecord = new HandOff<Progress<MadeOrder>>('SentOrder')

const maybeSent = '上一次提交可能已经成功'

/**
 * The way from "提交" to the order, for every product: the order is sent once and gets its approvers, and the user learns
 * how it has ended.
 */
export class Confirmation<Made extends MadeOrder = MadeOrder, Prepared = undefined> {
  /** The approval that the order will need; nothing while that is not known. */
  approval: BookingApproval | undefined = undefined
  readonly #product: Orderable<Made, Prepared>
  readonly #alike
  readonly #trial = new Latest()
  #progress: Progress<Made> | undefined
  #isSending = false

  constructor(product: Orderable<Made, Prepared>) {
    this.#product = product
    this.#alike = new NewRows(() => product.find(), numberOf)
    makeAutoObservable(this, { approval: observableRef }, { autoBind: true })
  }

  /** Called when the page opens: shows who will approve, and takes up what a reload has cut short. */
  async load(): Promise<void> {
    await Promise.all([this.tryApproval(), this.resume()])
  }

  /**
   * Asks anew who approves, for instance after another way of paying was chosen. The answer is only shown: the order
   * asks again.
   */
  async tryApproval(): Promise<void> {
    const isCurrent = this.#trial.begin()
    const reply = await guarded(() => this.#product.approval())
    if (!isCurrent()) return
    runInAction(() => {
      this.approval = reply.ok ? reply.value : undefined
    })
  }

  /**
   * Ends a booking whose order was made before a reload, or tells the user that it may have been made. Meanwhile it reads
   * what is there before the next order.
   */
  async resume(): Promise<void> {
    void this.#alike.begin()
    const { lost, made } = await this.#recall()
    if (!lost && made.length === 0) return
    await this.#alone(async (progress) => {
      await this.#take(progress, (find, { at }) => lookFor(find, at))
      await this.#route(progress)
      if (lost && progress.isComplete) await this.#tellFound(progress)
      if (progress.isComplete) return this.#finish(progress)
      await showNotice(lost ? this.#doubt(progress) : `已有${made.length}张机票提交改签，再次提交只提交其余的。`, {
        title: lost && maybeSent,
      })
    })
  }

  /** Sends the booking. The product has checked its form before. */
  submit(): Promise<void> {
    return this.#alone(async (progress) => {
      if (progress.isComplete || (await this.#send(progress))) await this.#finish(progress)
    })
  }

  async #alone(work: (progress: Progress<Made>) => Promise<unknown>): Promise<void> {
    if (this.#isSending) return
    this.#isSending = true
    // The page is held: a user who left now would never learn of the order, and its approvers would not be written.
    const release = holdPage()
    try {
      await work(await this.#recall())
    } finally {
      release()
      this.#isSending = false
    }
  }

  async #recall(): Promise<Progress<Made>> {
    const { subject: trip, travellers = [] } = this.#product
    const subject = [trip, ...travellers].join()
    if (this.#progress?.subject === subject) return this.#progress
    const kept = (await progressRecord.read()) as Progress<Made> | undefined
    if (this.#progress?.subject !== subject)
      this.#progress =
        kept?.subject === subject
          ? // They are written one by one: only the first can have been on its way.
            { ...kept, owed: kept.owed.map((order, place) => ({ ...order, isCutOff: place === 0 })) }
          : {
              subject,
              trip,
              status: ApproveStatus.Exempt,
              levels: [],
              made: [],
              isComplete: false,
              owed: [],
              // The travellers may have been corrected since: what was sent for the first ones cannot be looked for.
              ...(kept?.trip === trip && kept.lost && { lost: { at: kept.lost.at }, status: kept.status }),
            }
    return this.#progress
  }

  async #note(progress: Progress<Made>, changes: Partial<Progress<Made>>): Promise<void> {
    await progressRecord.leave(Object.assign(progress, changes))
  }

  /** Sends what is left to send, and answers whether everything has gone through. */
  async #send(progress: Progress<Made>): Promise<boolean> {
    await this.#take(progress, (find) => find())
    if (progress.isComplete) {
      await this.#tellFound(progress)
      return true
    }
    const asked = await this.#masked(() =>
      together({
        question: this.#question(progress),
        approving: this.#approving(),
        prepared: this.#product.prepare?.() ?? answered(undefined as Prepared),
        known: this.#alike.begin().then(() => answered(this.#alike.known)),
      }),
    )
    if (!asked.ok) return this.#fail(asked)
    const { question, approving, prepared, known } = asked.value
    if (question && !(await showModal(question))) return false

    const posts = this.#build(approving.approval, prepared)
    if (!posts.ok) return this.#fail(posts)
    const { CustomerApproveStatusID: status } = approving.approval
    // Of several changes nobody could tell which one was found; and the approvers of a change are written under an id
    // that only its answer names.
    const isFindable = !this.#product.isChange || (posts.value.length === 1 && status !== ApproveStatus.Needed)
    for (const post of posts.value.slice(progress.made.length)) {
      const { lost } = progress
      const reply = await this.#masked(async () => {
        const before = lost ? lost.known : known
        const sent = { at: Date.now(), known: isFindable ? before : undefined }
        await this.#note(progress, { lost: sent, status, levels: approving.levels })
        return post()
      })
      if (reply.ok) await this.#takeMade(progress, reply.value, posts.value.length)
      else if (reply.failure === 'unreachable') return this.#takeUnknown(progress, reply)
      else return this.#takeRefused(progress, reply, lost, posts.value.length)
    }
    return progress.isComplete
  }

  /** A request has made something. */
  async #takeMade(progress: Progress<Made>, value: Made, count: number): Promise<void> {
    const made = [...progress.made, value]
    const owed = progress.status === ApproveStatus.Needed ? routedOrders(value) : []
    await this.#note(progress, { lost: undefined, made, owed, isComplete: made.length === count })
    // The approvers are written after each post: the next one may fail, and the user give up.
    await this.#route(progress)
  }

  /** Nobody knows what a request has made, until it is found. */
  async #takeUnknown(progress: Progress<Made>, reply: Failed): Promise<boolean> {
    await this.#take(progress, (find, { at }) => lookFor(find, at))
    return progress.isComplete || this.#fail(explained(reply, this.#doubt(progress)))
  }

  /** A request was refused: only one before it can still have arrived, which is `lost`. */
  async #takeRefused(progress: Progress<Made>, reply: Failed, lost: Lost | undefined, count: number): Promise<false> {
    await this.#note(progress, { lost })
    const done = progress.made.length
    const rest = `\n${count}张机票中有${done}张已提交改签，重试只提交其余的。`
    return this.#fail(done > 0 ? explained(reply, reply.message + rest) : reply)
  }

  /**
   * Ends the booking with the order that was made without an answer, if that is certain: it alone has joined those that
   * were there before.
   */
  async #take(progress: Progress<Made>, look: (find: Find<Made>, lost: Lost) => ReturnType<Find<Made>>): Promise<void> {
    const { lost, status } = progress
    const known = lost?.known
    if (!lost || !known) return
    const find = async () =>
      mapReply(await this.#product.find(), (orders) => {
        const [order, ...others] = orders.filter((each) => !known.includes(numberOf(each)))
        return others.length > 0 ? undefined : order
      })
    const reply = await this.#masked(() => look(find, lost))
    if (!reply.ok || !reply.value) return
    // The approvers may have been written to it meanwhile.
    const owed = routedOrders(reply.value).map((order) => ({ ...order, isInDoubt: true }))
    await this.#note(progress, {
      lost: undefined,
      made: [reply.value],
      owed: status === ApproveStatus.Needed ? owed : [],
      isComplete: true,
    })
    await this.#route(progress)
  }

  /** The form may have been changed since that order was made. */
  #tellFound({ made }: Progress<Made>): Promise<unknown> {
    return showNotice(
      this.#product.isChange
        ? '上一次提交的改签申请已生成，没有重复改签。'
        : `上一次提交已生成订单${made[0]?.SOShortNr}，没有重复下单。`,
    )
  }

  /** What the user has to agree to before anything is posted. */
  async #question({ lost }: Progress<Made>): Promise<Reply<ModalOptions | undefined>> {
    const product = this.#product
    if (lost) {
      const content = product.isChange
        ? '请先在订单详情中查看改签结果，以免重复改签。'
        : '请先在“我的订单”中查看，以免重复下单。'
      return answered({ title: maybeSent, content, confirmText: '仍要提交' })
    }
    const reply = (await product.duplicate?.()) ?? answered(undefined)
    return !reply.ok && product.isDuplicateOptional ? answered(undefined) : reply
  }

  /** The approvers are known before the order is posted, so that they follow it at once. */
  async #approving(): Promise<Reply<{ approval: BookingApproval; levels: ApprovalLevel[] }>> {
    const reply = await this.#product.approval()
    if (!reply.ok) return reply
    const approval = reply.value
    if (approval.CustomerApproveStatusID !== ApproveStatus.Needed) return answered({ approval, levels: [] })
    const found = await approvalLevels(approval.Approves, approval.Roles)
    if (!found.ok) return explained(found, bookingTexts.booking_approver_failed)
    return mapReply(found, (levels) => ({ approval, levels }))
  }

  /**
   * Builds the requests. An order that cannot be built, for instance because an amount is missing, is not sent: so it
   * is refused, and not in doubt.
   */
  #build(approval: BookingApproval, prepared: Prepared): Reply<Post<Made>[]> {
    try {
      const posts = this.#product.posts(approval, prepared)
      if (posts.length > 0) return answered(posts)
    } catch (problem) {
      reportProblem(problem)
    }
    return refused('订单资料不完整，未能提交，请返回重新选择')
  }

  #doubt({ status }: Progress<Made>): string {
    const look = this.#product.isChange
      ? '未收到提交结果，改签申请可能已经生成，请先在订单详情中查看，以免重复改签。'
      : '未收到提交结果，订单可能已经生成，请先在“我的订单”中查看，以免重复下单。'
    if (status !== ApproveStatus.Needed) return look
    return `${look}\n如已生成，它还没有审批人，请取消后重新提交，或致电客服${settings.serviceHotline}处理。`
  }

  async #route(progress: Progress<Made>): Promise<void> {
    for (const order of progress.owed) {
      const isWritten = await this.#writeApprovers(order, progress.levels)
      await this.#note(progress, { owed: progress.owed.slice(1), ...(!isWritten && { lacksApprovers: true }) })
    }
  }

  /** The order is made: without approvers it would wait for ever, so the user learns of it and can try again. */
  async #writeApprovers(order: RoutedOrder, levels: ApprovalLevel[]): Promise<boolean> {
    const made = `订单${order.SOShortNr}已提交`
    if (levels.every(({ users }) => users.length === 0)) {
      await showNotice(`${made}，但没有找到审批人，请联系贵公司的差旅管理员。`)
      return false
    }
    const reply = await addApproveRouting(order, levels, { withNames: this.#product.namesApprovers })
    if (reply.ok || reply.failure === 'signed-out') return reply.ok
    const isInDoubt = reply.failure === 'unreachable'
    const content = isInDoubt ? `${made}，但未收到审批人的写入结果。` : `${made}，但审批人未能写入：${reply.message}`
    const isRetried = await showModal({ content, confirmText: '重新写入', cancelText: '暂不写入', wantsAnswer: true })
    return isRetried && this.#writeApprovers({ ...order, isInDoubt, isCutOff: false }, levels)
  }

  async #finish({ made, status, lacksApprovers }: Progress<Made>): Promise<void> {
    // A storage that fails must not keep the user from the order.
    await Promise.allSettled(this.#product.dropRecords())
    await this.#product.finish({ made: made as Outcome<Made>['made'], CustomerApproveStatusID: status, lacksApprovers })
    await Promise.allSettled([progressRecord.drop()])
  }

  async #masked<T>(ask: () => Promise<Reply<T>>): Promise<Reply<T>> {
    showLoading({ title: this.#product.sending ?? '加载中...' })
    const reply = await guarded(ask)
    hideLoading()
    return reply
  }

  #fail({ failure, message }: Failed): false {
    // An ended session shows a message of its own.
    if (failure !== 'signed-out') void showNotice(message)
    return false
  }
}

type Find<Made> = () => Promise<Reply<Made | undefined>>

const numberOf = ({ SOShortNr, changes }: MadeOrder): string => changes?.[0]?.PSOShortNr ?? SOShortNr

const routedOrders = ({ SOShortNr, ID, changes }: MadeOrder): RoutedOrder[] =>
  changes?.map(({ PSOID, PSOShortNr }) => ({ SOShortNr, SOID: ID, PSOID, PSOShortNr })) ?? [{ SOShortNr, SOID: ID }]
