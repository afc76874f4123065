/** The captcha vendor's kit. Whether people pass is chosen beside the phone. */
class TencentCaptcha {
  constructor(
    readonly application: string,
    readonly answer: (result: { ret: number; ticket: string; randstr: string }) => void,
  ) {}

  show(): void {
    // The embedding page may offer `passesCaptcha`; without it everyone passes. It is asked before
    // the curtain goes up, not when the answer falls due.
    const passes = (parent as { passesCaptcha?: () => boolean }).passesCaptcha?.() ?? true
    const curtain = document.createElement('div')
    curtain.setAttribute('role', 'status')
    curtain.style.cssText =
      'position:fixed;inset:0;z-index:4000;display:grid;place-content:center;background:#0004;color:#162840'
    const box = document.createElement('p')
    box.style.cssText = 'padding:24px 32px;border-radius:12px;background:#fff;font:16px system-ui'
    curtain.append(box)
    document.body.append(curtain)
    box.textContent = '图形验证中…'
    setTimeout(() => {
      curtain.remove()
      // A pass is `ret` 0 with both texts filled, a failure 2 with both empty.
      this.answer({ ret: passes ? 0 : 2, ticket: passes ? 'stand-in' : '', randstr: passes ? '@standin' : '' })
    }, 600)
  }
}
// A class declaration alone makes no property of `window`, so this puts the constructor there.
Object.assign(window, { TencentCaptcha })
