/**
 * Of several answers to the same question only the newest question's counts:
 * `const isCurrent = this.#search.begin()`, ask, then `if (!isCurrent()) return`.
 */
export class Latest {
  #newest = 0

  begin(): () => boolean {
    const mine = ++this.#newest
    return () => mine === this.#newest
  }

  /** Nothing that is under way counts any longer: the page closes, or the question is moot. */
  cancel(): void {
    this.#newest++
  }
}
