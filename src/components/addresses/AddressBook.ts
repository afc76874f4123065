import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { type AddressDraft, deliveryAddresses } from '~/services/deliveryAddresses'
import { Latest } from '~/services/latest'
import type { DeliveryAddress } from '~/services/methods/company'
import { Submission } from '~/services/Submission'

/** The user's delivery addresses, and the one that a form takes: the form's owner reads it when it is sent. */
export class AddressBook {
  addresses: readonly DeliveryAddress[] = []
  state: 'idle' | 'loading' | 'ready' | 'failed' = 'idle'
  /** Why the addresses did not come. */
  message = ''
  chosen?: AddressDraft
  readonly #submission = new Submission()
  readonly #question = new Latest()
  readonly #use

  constructor(use = { ...deliveryAddresses, showModal, showToast }) {
    this.#use = use
    makeAutoObservable(this, { addresses: observableRef, chosen: observableRef }, { autoBind: true })
  }

  /** The form begins with the user's default address, or else his first. */
  async load(): Promise<void> {
    const isCurrent = this.#question.begin()
    this.state = 'loading'
    const reply = await this.#use.read()
    if (!isCurrent()) return
    runInAction(() => {
      this.state = reply.ok ? 'ready' : 'failed'
      if (!reply.ok) this.message = reply.message
      else {
        this.addresses = reply.value
        const usable = reply.value.filter(({ Area }) => Area)
        this.chosen ??= usable.find(({ IsDefault }) => IsDefault === 1) ?? usable[0]
      }
    })
  }

  choose(address: AddressDraft): void {
    this.chosen = address
  }

  /** A new address is taken at once. Answers whether it was kept. */
  async save(draft: AddressDraft): Promise<boolean> {
    const done = await this.#submission.run('保存中…', () => this.#use.save(draft))
    if (!done) return false
    const known = this.addresses.map(({ ID }) => ID)
    await this.load()
    const kept = this.addresses.find(({ ID }) => (draft.ID ? ID === draft.ID : !known.includes(ID)))
    if (!draft.ID || draft.ID === this.chosen?.ID) this.choose({ ...draft, ...kept })
    this.#use.showToast({ title: draft.ID ? '编辑成功' : '添加成功' })
    return true
  }

  /** The form keeps an address that it has taken. */
  async remove({ ID }: DeliveryAddress): Promise<void> {
    if (!(await this.#use.showModal({ title: '提示', content: '是否确认删除？' }))) return
    if (!(await this.#submission.run('删除中…', () => this.#use.remove(ID)))) return
    runInAction(() => {
      this.addresses = this.addresses.filter((address) => address.ID !== ID)
    })
    this.#use.showToast({ title: '删除成功' })
  }
}
