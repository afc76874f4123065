import { makeAutoObservable, runInAction } from 'mobx'
import { showModal } from '~/platform/dialog'
import { divide, multiply, roundToCent, subtract } from '~/services/core/values/money'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'

type Figure = 'Amount' | 'Percentage'
type CostCenter = Pick<PSOCostCenter, 'CostCenterID' | 'CostCenterInfo'>

const line = ({ CostCenterID, CostCenterInfo }: CostCenter): PSOCostCenter => ({
  CostCenterID,
  CostCenterInfo,
  CurrencyID: 4,
  Amount: null,
  Percentage: null,
  SeqNr: null,
  IsBlur: true,
})
const nobody: CostCenter = { CostCenterID: null, CostCenterInfo: null }

const plain = (value: number | null) => (value ? String(value) : '')

/** Shares the amount of an order among cost centres. It works on copies: the order's own lines stay as they are. */
export class ShareCost {
  readonly totalAmount: number
  costInfos: PSOCostCenter[]
  /** The text in the field that has the focus; it counts when the field is left. */
  typed?: { line: PSOCostCenter; figure: Figure; text: string }
  readonly #use

  constructor(
    totalAmount: number,
    lines: readonly PSOCostCenter[] = [],
    defaultCost: CostCenter = nobody,
    use = { showModal },
  ) {
    this.totalAmount = totalAmount
    this.costInfos = lines.length > 0 ? lines.map((each) => ({ ...each })) : [line(defaultCost), line(nobody)]
    this.#use = use
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The part of the amount that no line bears yet; below 0 when the lines bear too much. */
  get left(): number {
    return this.#leftBy('Amount')
  }

  /** The lines as an order takes them. */
  get lines(): PSOCostCenter[] {
    return this.costInfos.map((each, index) => ({ ...each, SeqNr: index + 1, IsBlur: true }))
  }

  textOf(line: PSOCostCenter, figure: Figure): string {
    if (this.typed?.line === line && this.typed.figure === figure) return this.typed.text
    const text = plain(line[figure])
    return text && figure === 'Percentage' ? `${text}%` : text
  }

  /** The field is entered, or its text changes. */
  type(line: PSOCostCenter, figure: Figure, text = plain(line[figure])): void {
    if (/^\d*\.?\d*$/.test(text)) this.typed = { line, figure, text }
  }

  leave(): void {
    const { typed } = this
    this.typed = undefined
    // A tap that types nothing changes nothing: what was rounded is not rounded again.
    if (!typed || typed.text === plain(typed.line[typed.figure])) return
    const { line, figure, text } = typed
    const value = Number.isNaN(Number.parseFloat(text)) ? null : roundToCent(Number(text))
    line[figure] = value
    if (value === null) return
    const other = figure === 'Amount' ? 'Percentage' : 'Amount'
    // Two halves of 0.05 are 0.03 and 0.02: the line that completes the order takes what is left of it.
    if (this.#leftBy(figure) === 0) line[other] = this.#rest(other, line)
    else if (figure === 'Amount') line.Percentage = this.#percentageOf(value)
    else line.Amount = roundToCent(divide(multiply(this.totalAmount, value), 100))
  }

  setCostCenter(line: PSOCostCenter, { CostCenterID, CostCenterInfo }: CostCenter): void {
    line.CostCenterID = CostCenterID
    line.CostCenterInfo = CostCenterInfo
  }

  addCostInfo(): void {
    this.costInfos.push(line(nobody))
  }

  async delCostInfo(line: PSOCostCenter): Promise<void> {
    const number = this.costInfos.indexOf(line) + 1
    if (await this.#use.showModal({ content: `确定要移除分摊${number}吗` })) this.#keep((each) => each !== line)
  }

  async dellAllCostInfo(): Promise<void> {
    if (await this.#use.showModal({ content: '确定要移除所有分摊吗？' })) this.#keep(() => false)
  }

  /** The line bears what the others leave. */
  fillAmount(line: PSOCostCenter): void {
    line.Amount = this.#rest('Amount', line)
    line.Percentage = this.#rest('Percentage', line)
  }

  /** All bear the same; the last line takes what rounding leaves. */
  avgAmount(): void {
    const last = this.costInfos.at(-1)
    if (!last) return
    const share = roundToCent(divide(this.totalAmount, this.costInfos.length))
    for (const each of this.costInfos) {
      each.Amount = share
      each.Percentage = this.#percentageOf(share)
    }
    this.fillAmount(last)
  }

  #keep(isKept: (line: PSOCostCenter) => boolean): void {
    runInAction(() => {
      this.costInfos = this.costInfos.filter(isKept)
    })
  }

  #percentageOf(amount: number): number {
    return this.totalAmount === 0 ? 0 : roundToCent(divide(multiply(amount, 100), this.totalAmount))
  }

  #leftBy(figure: Figure, lines = this.costInfos): number {
    const whole = figure === 'Amount' ? this.totalAmount : 100
    return subtract([whole, ...lines.map((each) => each[figure] ?? 0)])
  }

  #rest(figure: Figure, line: PSOCostCenter): number {
    const others = this.costInfos.filter((each) => each !== line)
    return Math.max(0, roundToCent(this.#leftBy(figure, others)))
  }
}
