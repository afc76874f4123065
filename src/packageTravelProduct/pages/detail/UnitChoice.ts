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
  /** What of this the user has chosen: units, or only the open package. Nothing while all is as the page has begun. */
  own: 'units' | 'package' | undefined = undefined

  constructor() {
    makeAutoObservable(this, { sales: false }, { autoBind: true })
  }

  get packages(): SalesPackage[] {
    return this.sales.value ?? []
  }

  get openPackage(): SalesPackage | undefined {
    return this.packages.find(({ Code }) => Code === this.saleCode) ?? this.packages[0]
  }

  /**
   * The chosen units, always with the prices of the packages that were loaded last. Only those of the open package
   * count: nobody books what they do not see.
   */
  get selectUnis(): SalesUnitEntry[] {
    const chosen = this.openPackage ? unitsOf(this.openPackage).filter(this.isChosen) : []
    return chosen.filter(({ Code }, index) => chosen.findIndex((unit) => unit.Code === Code) === index)
  }

  /** The unit that was chosen last: its sale and its calendar count. */
  get current(): SalesUnitEntry | undefined {
    return this.selectUnis.at(-1)
  }

  isChosen({ Code }: SalesUnitEntry): boolean {
    return this.unitCodes.includes(Code)
  }

  /**
   * Fits the choice to the packages that have just come. What the user has chosen stays while they have it; else the
   * first of these units is chosen. Answers whether the user has lost something.
   */
  renew(...codes: (string | undefined)[]): boolean {
    const { own, packages } = this
    const sold = packages.flatMap(unitsOf).map(({ Code }) => Code)
    const isSold =
      own === 'package'
        ? packages.some(({ Code }) => Code === this.saleCode)
        : this.unitCodes.every((code) => sold.includes(code))
    if (!own || !isSold) this.preselect(...codes)
    else if (own === 'units') this.saleCode = this.#packageOf(this.unitCodes[0])?.Code ?? this.saleCode
    return own !== undefined && !isSold
  }

  /** Chooses the first of these units that the packages have, and opens its package. Without any the choice stays. */
  preselect(...codes: (string | undefined)[]): void {
    for (const code of codes) {
      const sale = this.#packageOf(code)
      if (!sale || !code) continue
      this.saleCode = sale.Code
      this.seriesCode = ''
      this.unitCodes = [code]
      this.own = undefined
      return
    }
  }

  /** The package in which a unit stands: of several rather the open one. */
  #packageOf(code: string | undefined): SalesPackage | undefined {
    const hasUnit = (sale?: SalesPackage) => sale && unitsOf(sale).some(({ Code }) => Code === code)
    return [this.openPackage, ...this.packages].find(hasUnit)
  }

  /** Opens a package. What is chosen in another one stays there, for when the user comes back. */
  open(sale: SalesPackage): void {
    this.saleCode = sale.Code
    this.own = unitsOf(sale).some(this.isChosen) ? 'units' : 'package'
  }

  /** Opens a series. What was chosen outside it is given up. */
  openSeries({ Code, UnitSales }: SalesSeriesEntry): void {
    this.seriesCode = Code
    this.unitCodes = UnitSales.filter(this.isChosen).map((unit) => unit.Code)
    this.own = 'units'
  }

  toggleMember(unit: SalesUnitEntry): void {
    const others = this.unitCodes.filter((code) => code !== unit.Code)
    this.unitCodes = this.isChosen(unit) ? others : [...others, unit.Code]
    this.own = 'units'
  }

  chooseSingle({ Code }: SalesUnitEntry): void {
    this.seriesCode = ''
    this.unitCodes = [Code]
    this.own = 'units'
  }
}
