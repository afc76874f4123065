declare global {
  interface Window {
    /** What DingTalk leaves on pages that it opens inside itself. */
    dd?: {
      requestAuthCode(options: { corpId: string; success(answer: { code?: string }): void; fail(): void }): void
    }
  }
}

/** A code by which the backend knows the user of DingTalk; missing outside of DingTalk, or when it gives none. */
export const dingTalkCode = (corpId: string): Promise<string | undefined> =>
  new Promise((resolve) => {
    if (!window.dd) return resolve(undefined)
    window.dd.requestAuthCode({ corpId, success: ({ code }) => resolve(code), fail: () => resolve(undefined) })
  })
