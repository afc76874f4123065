declare global {
  interface Window {
    /** What DingTalk leaves on pages that it opens inside itself. */
    dd?: {
      requestAuthCode(options: { corpId: string; success(answer: { code?: string }): void; fail(): void }): void
    }
  }
}

/** Who uses DingTalk, as a code for the backend; nothing outside of it, or when it does not tell. */
export const dingTalkCode = (corpId: string): Promise<string | undefined> =>
  new Promise((resolve) => {
    if (!window.dd) return resolve(undefined)
    window.dd.requestAuthCode({ corpId, success: ({ code }) => resolve(code), fail: () => resolve(undefined) })
  })
