/*
 * Holds the draft of a service ticket and sends it in a way that can cope with a lost answer. The
 * tickets that exist are noted before the draft goes out; when the outcome is unclear, the list is
 * read again, and a new row that matches the draft counts as success. A send that succeeded or
 * stays in doubt is announced to the ticket lists, but only success leaves the page.
 */
import dayjs from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { Form } from '~/components/kit/forms/Form'
import { showNotice } from '~/platform/dialog'
import { holdPage } from '~/platform/layers'
import { navigateBack } from '~/platform/navigation'
import { TelTraffic } from '~/services/afterSales/afterSales'
import { announceTicket } from '~/services/afterSales/serviceTickets/newTickets'
import { getTelephoneTrafficOrderByConditionV2 } from '~/services/afterSales/serviceTickets/ServiceTicketStore'
import { ServiceTicketType } from '~/services/codes/serviceTickets'
import { NewRows } from '~/services/core/async/NewRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'

interface Draft {
  businessTypeID: number
  orderNr: string | null
  contactMobile: string
  remark: string
}

/** A service ticket while it is written. */
export class NewTicket {
  readonly form = new Form()
  draft: Draft = {
    businessTypeID: ServiceTicketType.Business,
    orderNr: null,
    contactMobile: AccountInfo.getUserInfo()?.Phone ?? '',
    remark: '',
  }
  readonly #tickets = new NewRows(getTelephoneTrafficOrderByConditionV2, ({ ID }) => ID)
  readonly #once = new SentOnce()
  /**
   * The arrow looks up #use when a message comes. Field initialisers run before the constructor
   * body, so #use is not set yet at this point.
   */
  readonly #submission = new Submission((message) => this.#use.showNotice(message))
  readonly #use

  constructor(use = { showNotice, navigateBack }) {
    this.#use = use
    // draft is tracked by reference alone, so a change shows only when edit puts a new object in
    // its place. autoBind lets the page pass submit and edit on as plain functions.
    makeAutoObservable(this, { form: false, draft: observableRef }, { autoBind: true })
  }

  get needsOrder(): boolean {
    return this.draft.businessTypeID === ServiceTicketType.Business
  }

  edit(change: Partial<Draft>): void {
    this.draft = { ...this.draft, ...change }
  }

  /** Reads which tickets there are before this one. */
  begin(): Promise<void> {
    return this.#tickets.begin()
  }

  async submit(): Promise<void> {
    if (!this.form.validateFields()) return
    // #find compares with the draft taken here. edit replaces the object instead of changing it,
    // so typing during the wait does not alter what is looked for.
    const { draft } = this
    // The page is held: the list under it would not learn of the ticket.
    const release = holdPage()
    const done = await this.#submission
      .run('加载中...', () =>
        this.#once.send(
          draft,
          () => this.addTelephoneTrafficOrder(),
          () => this.#find(draft),
        ),
      )
      .finally(release)
    // In doubt the ticket may exist after all, so the lists are told too, though the user stays on
    // the page with the draft.
    if (done || this.#once.isInDoubt) announceTicket()
    if (!done) return
    await this.#use.showNotice('提交成功')
    this.#use.navigateBack()
  }

  async #find({ remark, businessTypeID, orderNr }: Draft): Promise<Reply<unknown>> {
    // A row without an order may carry '' where the draft has null. The || turns '' into null, so
    // the two match; compared directly they would not.
    return mapReply(await this.#tickets.read(), (tickets) =>
      tickets.find(
        ({ Remark, BusinessTypeID, OrderNr }) =>
          Remark === remark && BusinessTypeID === businessTypeID && (OrderNr || null) === orderNr,
      ),
    )
  }

  private async addTelephoneTrafficOrder(): Promise<Reply<null>> {
    // The older rows must be known before the new one is added, or an older twin could pass for
    // it. Waiting here also covers a submit that no earlier begin has prepared.
    await this.begin()
    const { Account = '', EmpName = '' } = AccountInfo.getUserInfo() ?? {}
    const { businessTypeID, remark, contactMobile, orderNr } = this.draft
    // The due date is seven days from now: 2024-05-01T14:03:21+08:00 gives
    // 2024-05-08T14:03:21+08:00.
    return TelTraffic.addTelephoneTrafficOrder({
      DisplayName: 'Sorvik差旅的服务单',
      BusinessTypeID: businessTypeID,
      SourceTypeID: 3,
      PlaintiffTypeID: 1,
      PriorityID: 3,
      DueDate: dayjs().add(7, 'day').format(),
      Remark: remark,
      CustomerCode: Account,
      UserCode: Account,
      ContactPerson: EmpName,
      ContactMobile: contactMobile,
      TTOOtherInfos: [{ OrderNr: orderNr }],
    })
  }
}
