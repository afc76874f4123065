import { makeAutoObservable } from 'mobx'

const TOTAL = 500
const STEP = 15

/** An example of a long list that is drawn bit by bit. No page leads to it. */
export class OrderList {
  shown = STEP

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get numbers(): number[] {
    return Array.from({ length: this.shown }, (_, number) => number)
  }

  showMore(): void {
    this.shown = Math.min(this.shown + STEP, TOTAL)
  }
}
