import { makeAutoObservable, observableRef } from 'mobx'
import { navigateBack } from '~/platform/navigation'
import { Submission } from '~/services/core/async/Submission'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord, EmployeeProof, MilesCardRecord, PersonInfo } from '~/services/methods/account'
import { hongKongAndMacaoPermits, taiwanPermits } from './documentKinds'
import { uploadPersonInfo } from './profile'
import { tell } from './tell'

/** A list of the user's record whose entries have numbers. */
interface EntryList<Entry> {
  field: keyof PersonInfo & ('Proofs' | 'Milescards')
  edited: 'documents' | 'airlineCards'
  blank: Entry
  /** Why an entry cannot be saved; empty when it can. */
  faultOf: (entry: Entry) => string
  /** What the typed changes of an entry come to; without it they are taken as they are. */
  settle?: (changes: Partial<Entry>, known?: Entry) => Partial<Entry>
  /** Whether nobody has two entries with the name of this one. */
  isSingle?: (entry: Entry) => boolean
}

/** Passports and permits: flights are booked on them, and none may end before the trip. */
const datedTypes = ['PP', ...taiwanPermits, ...hongKongAndMacaoPermits]

export const documents: EntryList<EmployeeProof> = {
  field: 'Proofs',
  edited: 'documents',
  blank: { Name: '', Value: '', EndDate: '' },
  faultOf({ Name, Value, EndDate }) {
    if (!Name || !Value?.trim()) return '未选择证件类型或者未输入证件号码!'
    if (Name === 'ID' && Value.length !== 18) return '身份证号码位数要求在18位'
    return datedTypes.includes(Name) && !EndDate ? '有效期为必填项' : ''
  },
  /** Another number is another document: the last day of the old one does not hold for it. */
  settle({ EndDate, ...changes }, known) {
    const { Name, Value } = { ...known, ...changes }
    if (EndDate && Name !== 'ID') return { ...changes, EndDate }
    return Value === known?.Value ? changes : { ...changes, EndDate: '' }
  },
  // Bookings take the first document of a type.
  isSingle: ({ Name }) => Name !== 'NI',
}

export const airlineCards: EntryList<MilesCardRecord> = {
  field: 'Milescards',
  edited: 'airlineCards',
  blank: { IsBigCustomerWhiteList: false, MilesCardID: null, Issuer: '', Name: '', Value: '' },
  faultOf: ({ Value }) => (Value?.trim() ? '' : '请输入卡号!'),
}

/**
 * One of the user's documents or airline cards while it is added or changed. The stored list changes once the backend
 * has agreed.
 */
export class EntryForm<Entry extends { Name: string; Value: string }> {
  /** The field for the number begins empty: untouched, it leaves the number as it is. */
  typed = ''
  changes: Partial<Entry> = {}
  /** The entry as it was; nothing for a new one. */
  readonly #known?: Entry
  readonly #list
  readonly #submission = new Submission(tell)
  #isSaved = false

  /** Takes the page's query: `type` 1 and an `index` name the entry to change. */
  constructor(list: EntryList<Entry>, { type, index }: Record<string, string>) {
    this.#list = list
    const stored = AccountInfo.getUserInfo()?.MyInfo.Result[list.field] as unknown as Entry[] | null | undefined
    this.#known = type === '1' ? stored?.[Number(index)] : undefined
    makeAutoObservable(this, { changes: observableRef }, { autoBind: true })
  }

  get entry(): Entry {
    return this.#changed(this.#known)
  }

  get isNew(): boolean {
    return this.#known === undefined
  }

  change(fields: Partial<Entry>): void {
    this.changes = { ...this.changes, ...fields }
  }

  setNumber(text: string): void {
    this.typed = text
    this.changes = { ...this.changes, Value: text }
  }

  async save(): Promise<void> {
    const { field, edited, faultOf } = this.#list
    if (this.#isSaved) return
    const fault = faultOf(this.entry)
    if (fault) return tell(fault)
    const change = (record: AccountRecord) => {
      const { Result } = record.MyInfo
      const entries = this.#within((Result[field] ?? []) as unknown as Entry[])
      return { ...record, MyInfo: { ...record.MyInfo, Result: { ...Result, [field]: entries } } }
    }
    if (!(await this.#submission.run('数据上传中...', () => uploadPersonInfo(change, edited)))) return
    this.#isSaved = true
    tell('个人数据修改成功！')
    setTimeout(navigateBack, 1000)
  }

  #changed(entry?: Entry): Entry {
    return { ...(entry ?? this.#list.blank), ...(this.#list.settle?.(this.changes, entry) ?? this.changes) }
  }

  /**
   * The list with this entry in it. An earlier try may have saved it already, and another phone may have changed its
   * number.
   */
  #within(entries: readonly Entry[]): Entry[] {
    const known = this.#known
    const { entry } = this
    const isLike = (one: Entry) => (other: Entry) => other.Name === one.Name && other.Value === one.Value
    const places = [
      known && entries.findIndex(isLike(known)),
      entries.findIndex(isLike(entry)),
      known && entries.findIndex(({ Name }) => Name === known.Name),
    ]
    const own = places.find((found = -1) => found >= 0) ?? entries.length
    const first = this.#list.isSingle?.(entry) ? entries.findIndex(({ Name }) => Name === entry.Name) : -1
    const place = first < 0 ? own : first
    const changed = [...entries]
    changed[place] = this.#changed(entries[own] ?? known)
    return changed.filter((_, index) => index === place || index !== own)
  }
}
