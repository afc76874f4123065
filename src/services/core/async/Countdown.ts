import { makeAutoObservable } from 'mobx'

/**
 * Seconds that pass on the clock, also while the phone sleeps or the user looks for the code in another app. One at a
 * time: a new start replaces the one that is running.
 */
export class Countdown {
  /** 0 when nothing is running. */
  left = 0
  #end = 0
  #timer: ReturnType<typeof setInterval> | undefined

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isRunning(): boolean {
    return this.left > 0
  }

  start(seconds: number): void {
    this.stop()
    this.left = seconds
    this.#end = Date.now() + seconds * 1000
    this.#timer = setInterval(this.tick, 1000)
  }

  /** Whoever starts it stops it when the page closes. */
  stop(): void {
    clearInterval(this.#timer)
    this.left = 0
  }

  private tick(): void {
    this.left = Math.max(0, Math.round((this.#end - Date.now()) / 1000))
    if (this.left === 0) this.stop()
  }
}
