import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { AskedRows } from '~/services/core/async/AskedRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { sendChange } from '~/services/core/async/sendChange'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { DeliveryAddress } from '~/services/methods/company'
import { type AddressDraft, deliveryAddresses } from '~/services/places/deliveryAddresses'
import { areaText } from './regions'

export const addressText = ({ Area, Address = '' }: AddressDraft): string => `${areaText(Area)}${Address}`

const isSame = (kept: AddressDraft, draft: AddressDraft | undefined): boolean =>
  kept.Consignee === draft?.Consignee &&
  kept.Phone === draft.Phone &&
  (kept.PostCode ?? '') === (draft.PostCode ?? '') &&
  addressText(kept) === addressText(draft)

/**
 * The user's delivery addresses, and the one that a form has taken; the form's owner reads it when the form is sent.
 */
export class AddressBook {
  readonly addresses = new AskedRows<DeliveryAddress>()
  chosen?: AddressDraft
  readonly #submission = new Submission()
  readonly #adding = new SentOnce()
  /** The new address that was sent last. */
  #added?: AddressDraft
  readonly #use

  constructor(use = { ...deliveryAddresses, showModal, showToast }) {
    this.#use = use
    makeAutoObservable(this, { addresses: false, chosen: observableRef }, { autoBind: true })
  }

  load(): Promise<void> {
    return this.addresses.ask(() => this.#read())
  }

  choose(address: AddressDraft): void {
    this.chosen = address
  }

  /** A new address is taken at once. Answers whether it was kept. */
  async save(draft: AddressDraft): Promise<boolean> {
    const done = await this.#submission.run('保存中…', () => this.#save(draft))
    // Also after a failure: nobody may know whether the address has arrived, and the user will look.
    const loaded = this.load()
    if (!done) return false
    await loaded
    const kept = this.addresses.rows.find((each) => (draft.ID ? each.ID === draft.ID : isSame(each, draft)))
    if (!draft.ID || draft.ID === this.chosen?.ID) this.choose({ ...draft, ...kept })
    this.#use.showToast({ title: draft.ID ? '编辑成功' : '添加成功' })
    return true
  }

  #save(draft: AddressDraft): Promise<Reply<unknown>> {
    const post = () => this.#use.save(draft)
    if (draft.ID)
      return sendChange(post, async () => {
        const now = await this.#use.read()
        return now.ok && now.value.some((kept) => kept.ID === draft.ID && isSame(kept, draft))
      })
    this.#added = draft
    return this.#adding.send<unknown>(undefined, post, async () =>
      mapReply(await this.#use.read(), (addresses) => addresses.find((kept) => isSame(kept, this.#added))),
    )
  }

  /** The form keeps an address that it has taken. */
  async remove({ ID }: DeliveryAddress): Promise<void> {
    if (!(await this.#use.showModal({ title: '提示', content: '是否确认删除？' }))) return
    if (!(await this.#submission.run('删除中…', () => this.#delete(ID)))) return this.load()
    this.addresses.set(this.addresses.rows.filter((address) => address.ID !== ID))
    this.#use.showToast({ title: '删除成功' })
  }

  #delete(ID: number): Promise<Reply<unknown>> {
    return sendChange(
      () => this.#use.remove(ID),
      async () => {
        const now = await this.#use.read()
        return now.ok && !now.value.some((address) => address.ID === ID)
      },
    )
  }

  /** Reads the addresses. The form begins with the default one, or else with the first. */
  async #read(): Promise<Reply<DeliveryAddress[]>> {
    const reply = await this.#use.read()
    if (reply.ok) {
      const usable = reply.value.filter(({ Area }) => Area)
      runInAction(() => {
        this.chosen ??= usable.find(({ IsDefault }) => IsDefault === 1) ?? usable[0]
      })
    }
    return reply
  }
}
