interface MiniProgramOptions {
  appId: string
  path: string
  extraData: object
  envVersion: 'release'
  success: (result: unknown) => void
  fail: (problem: unknown) => void
}

declare global {
  interface Window {
    /** Set by a host that runs mini programs. The Android host does not. */
    navigateToMiniProgram?: (options: MiniProgramOptions) => void
  }
}

/** Opens a mini program; fails where the host has none. */
export function navigateToMiniProgram(options: MiniProgramOptions): void {
  if (window.navigateToMiniProgram) window.navigateToMiniProgram(options)
  else options.fail(new Error('This host opens no mini programs'))
}
