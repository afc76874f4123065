import { makeAutoObservable } from 'mobx'
import { Asked } from '~/services/core/async/Asked'
import { type SalesPackage, type SalesSeriesEntry, type SalesUnitEntry, unitsOf } from './salesTree'

/** The packages of a product, and what is chosen in them: one single unit, or members of one series. */
export class UnitChoice {
  readonly sales = new Asked<SalesPackage[]>()
  /** The codes of the open package and the open series. */
  saleCode = ''
  seriesCode = ''
  unitCodes: string[] = []

  constructor() {
    makeAutoObservable(this, { sales: false }, { autoBind: true })
  }

  get packages(): SalesPackage[] {
    return this.sales.value ?? []
  }

  get openPackage(): SalesPackage | undefined {
    return this.packages.find(({ Code }) => Code === this.saleCode) ?? this.packages[0]
  }

  /** The chosen units, always with the prices of the packages that were loaded last. */
  get selectUnis(): SalesUnitEntry[] {
    const chosen = this.packages.flatMap(unitsOf).filter(this.isChosen)
    return chosen.filter(({ Code }, index) => chosen.findIndex((unit) => unit.Code === Code) === index)
  }

  /** The unit that was chosen last: its sale and its calendar count. */
  get current(): SalesUnitEntry | undefined {
    return this.selectUnis.at(-1)
  }

  /** Whether the packages that were loaded last have all that is chosen. */
  get isSold(): boolean {
    const codes = this.packages.flatMap(unitsOf).map(({ Code }) => Code)
    return this.unitCodes.every((code) => codes.includes(code))
  }

  isChosen({ Code }: SalesUnitEntry): boolean {
    return this.unitCodes.includes(Code)
  }

  /** Chooses the first of these units that the packages have, and opens its package. Without any the choice stays. */
  preselect(...codes: (string | undefined)[]): void {
    for (const code of codes) {
      const sale = this.packages.find((each) => unitsOf(each).some(({ Code }) => Code === code))
      if (!sale || !code) continue
      this.saleCode = sale.Code
      this.seriesCode = ''
      this.unitCodes = [code]
      return
    }
  }

  open({ Code }: SalesPackage): void {
    this.saleCode = Code
  }

  /** Opens a series. What was chosen outside it is given up. */
  openSeries({ Code, UnitSales }: SalesSeriesEntry): void {
    this.seriesCode = Code
    this.unitCodes = UnitSales.filter(this.isChosen).map((unit) => unit.Code)
  }

  toggleMember(unit: SalesUnitEntry): void {
    const others = this.unitCodes.filter((code) => code !== unit.Code)
    this.unitCodes = this.isChosen(unit) ? others : [...others, unit.Code]
  }

  chooseSingle({ Code }: SalesUnitEntry): void {
    this.seriesCode = ''
    this.unitCodes = [Code]
  }
}
