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

const isSame = (kept: AddressDraft, draft: AddressDraft): boolean =>
  kept.Consignee === draft.Consignee && kept.Phone === draft.Phone && kept.Address === draft.Address

/**
 * The user's delivery addresses, and the one that a form has taken; the form's owner reads it when the form is sent.
 */
export class AddressBook {
  readonly addresses = new AskedRows<DeliveryAddress>()
  chosen?: AddressDraft
  readonly #submission = new Submission()
  readonly #adding = new SentOnce()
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
    const known = this.addresses.rows.map(({ ID }) => ID)
    const post = () => this.#use.save(draft)
    const find = async () =>
      mapReply(await this.#use.read(), (addresses) =>
        addresses.find((kept) => !known.includes(kept.ID) && isSame(kept, draft)),
      )
    const done = await this.#submission.run<unknown>('保存中…', () =>
      draft.ID ? sendChange(post, () => this.#holds(draft)) : this.#adding.send<unknown>(post, find),
    )
    if (!done) return false
    await this.load()
    const kept = this.addresses.rows.find(({ ID }) => (draft.ID ? ID === draft.ID : !known.includes(ID)))
    if (!draft.ID || draft.ID === this.chosen?.ID) this.choose({ ...draft, ...kept })
    this.#use.showToast({ title: draft.ID ? '编辑成功' : '添加成功' })
    return true
  }

  /** Whether a change has arrived. */
  async #holds(draft: AddressDraft): Promise<boolean> {
    const now = await this.#use.read()
    const kept = now.ok && now.value.find(({ ID }) => ID === draft.ID)
    if (!kept || !isSame(kept, draft)) return false
    return (kept.PostCode ?? '') === (draft.PostCode ?? '') && areaText(kept.Area) === areaText(draft.Area)
  }

  /** The form keeps an address that it has taken. */
  async remove({ ID }: DeliveryAddress): Promise<void> {
    if (!(await this.#use.showModal({ title: '提示', content: '是否确认删除？' }))) return
    if (!(await this.#submission.run('删除中…', () => this.#delete(ID)))) return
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
