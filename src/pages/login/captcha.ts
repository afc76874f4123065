import { loadScript } from '~/platform/script'
import { settings } from '~/platform/settings'
import { answered, type Reply, refused } from '~/services/core/backend/reply'

interface CaptchaResult {
  /** The result of the check; 0 when the user has passed. */
  ret: number
  ticket: string
  randstr: string
}

declare global {
  interface Window {
    TencentCaptcha?: new (application: string, answer: (result: CaptchaResult) => void) => { show(): void }
  }
}

/** Proves to the backend that a human asks for a code. */
export interface CaptchaPass {
  Ticket: string
  Randstr: string
}

/** Loads the vendor's check for humans when it is needed. A script that did not arrive is asked for again. */
export async function loadCaptcha(): Promise<Reply<() => Promise<Reply<CaptchaPass>>>> {
  await loadScript(settings.captchaScriptUrl).catch(() => undefined)
  const Captcha = window.TencentCaptcha
  if (!Captcha) return refused('图形验证获取失败请稍后重试！')
  return answered(
    () =>
      new Promise((resolve) =>
        new Captcha(settings.captchaApplication, ({ ret, ticket, randstr }) =>
          resolve(ret === 0 ? answered({ Ticket: ticket, Randstr: randstr }) : refused('验证失败')),
        ).show(),
      ),
  )
}
