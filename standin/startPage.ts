import { createHash } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { worldOf } from './backend/worlds'

// Runs before the client's first script: a native host has hooked the prompt by then, as DingTalk has left its object.
const hooks = `
  window.prompt = (command, text) => (parent.command?.(window, command, text), '')
  const dingTalk = parent.dingTalk?.()
  if (dingTalk) window.dd = dingTalk`

// The page lives at the time of its world.
const clock = (offset: number) => `
  const { now } = Date
  Date.now = () => now() + ${offset}
  Date = new Proxy(Date, {
    construct: (real, given, target) => Reflect.construct(real, given.length ? given : [real.now()], target),
  })`

/** The client's start page as a native host shows it; the built files stay clean of it. */
export function hookedPage(page: string, request: IncomingMessage): string {
  const { offset } = worldOf(request).clock
  const script = `{${hooks}${offset ? clock(offset) : ''}\n}`
  const hash = createHash('sha256').update(script).digest('base64')
  return page
    .replace("script-src 'self'", `$& 'sha256-${hash}'`)
    .replace(/<meta charset="utf-8"[^>]*>/, (meta) => `${meta}<script>${script}</script>`)
}
