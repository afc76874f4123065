import { makeAutoObservable, observableRef } from 'mobx'
import { navigateBack } from '~/platform/navigation'
import { Submission } from '~/services/core/async/Submission'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { EmployeeProof, MilesCardRecord, PersonInfo } from '~/services/methods/account'
import { uploadPersonInfo } from './profile'
import { tell } from './tell'

/** A list of the user's record whose entries have numbers. */
interface EntryList<Entry> {
  field: keyof PersonInfo & ('Proofs' | 'Milescards')
  edited: 'documents' | 'airlineCards'
  blank: Entry
  /** Why an entry cannot be saved; empty when it can. */
  faultOf: (entry: Entry) => string
}

export const documents: EntryList<EmployeeProof> = {
  field: 'Proofs',
  edited: 'documents',
  blank: { Name: '', Value: '', EndDate: '' },
  faultOf: ({ Name, Value }) => (Name && Value?.trim() ? '' : '未选择证件类型或者未输入证件号码!'),
}

export const airlineCards: EntryList<MilesCardRecord> = {
  field: 'Milescards',
  edited: 'airlineCards',
  blank: { IsBigCustomerWhiteList: false, MilesCardID: null, Issuer: '', Name: '', Value: '' },
  faultOf: ({ Value }) => (Value?.trim() ? '' : '请输入卡号!'),
}

/** One of the user's documents or airline cards while he adds or changes it. The stored list follows the backend's yes. */
export class EntryForm<Entry extends { Value: string }> {
  entry: Entry
  /** The field for the number begins empty: untouched, it leaves the number as it is. */
  typed = ''
  /** Where the entry stands in its list; nothing for a new one. */
  readonly #place?: number
  readonly #list
  readonly #submission = new Submission(tell)
  #isSaved = false

  /** With the page's query: `type` 1 and an `index` name an entry. */
  constructor(list: EntryList<Entry>, { type, index }: Record<string, string>) {
    this.#list = list
    const known = type === '1' ? this.#stored()[Number(index)] : undefined
    this.#place = known && Number(index)
    this.entry = known ?? list.blank
    makeAutoObservable(this, { entry: observableRef }, { autoBind: true })
  }

  get isNew(): boolean {
    return this.#place === undefined
  }

  change(fields: Partial<Entry>): void {
    this.entry = { ...this.entry, ...fields }
  }

  setNumber(text: string): void {
    this.typed = text
    this.entry = { ...this.entry, Value: text }
  }

  async save(): Promise<void> {
    const { field, edited, faultOf } = this.#list
    const record = AccountInfo.getUserInfo()
    if (this.#isSaved || !record) return
    const fault = faultOf(this.entry)
    if (fault) return tell(fault)
    const entries = [...this.#stored()]
    entries.splice(this.#place ?? entries.length, 1, this.entry)
    const MyInfo = { ...record.MyInfo, Result: { ...record.MyInfo.Result, [field]: entries } }
    if (!(await this.#submission.run('数据上传中...', () => uploadPersonInfo({ ...record, MyInfo }, edited)))) return
    this.#isSaved = true
    tell('个人数据修改成功！')
    setTimeout(navigateBack, 1000)
  }

  #stored(): readonly Entry[] {
    return (AccountInfo.getUserInfo()?.MyInfo.Result[this.#list.field] ?? []) as unknown as Entry[]
  }
}
