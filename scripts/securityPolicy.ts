import { createHash } from 'node:crypto'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { RsbuildPlugin } from '@rsbuild/core'
import { nextPort, type Settings } from '../settings.config'

const hash = (text: string) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`

/** The hosts of addresses; one without a host is the client's own. */
const hosts = (...addresses: string[]) => {
  const named = addresses.filter((address) => /^https?:/.test(address))
  return [...new Set(named.map((address) => (address === nextPort ? 'http://*:*' : new URL(address).origin)))]
}

/** What the finished start page may load: our files, its own inline scripts, and what the settings name. */
export function policyFor(page: string, settings: Settings): string {
  const inline = [...page.matchAll(/<script>([\s\S]*?)<\/script>/g)].map((found) => hash(found[1] ?? ''))
  const vendors = hosts(settings.mapScriptHost, settings.captchaScriptUrl, ...settings.scriptHosts)
  const services = hosts(
    settings.backendUrl,
    settings.destinationUrl,
    settings.carMapUrl,
    settings.suggestionUrl,
    settings.miniAppCodeUrl,
    settings.trackingUrl,
    settings.pictureUploadUrl,
  )
  return Object.entries({
    'default-src': ["'self'"],
    'script-src': ["'self'", ...inline, ...vendors],
    'style-src': ["'self'", "'unsafe-inline'"],
    // The backend names pictures, videos and pages of information by their whole addresses.
    'img-src': ["'self'", 'https:', 'data:', 'blob:'],
    'media-src': ["'self'", 'https:', 'blob:'],
    // A telephone number in a page of others calls, and does not replace that page.
    'frame-src': ["'self'", 'https:', 'tel:', 'mailto:', ...hosts(settings.assistantUrl)],
    'connect-src': ["'self'", ...services, ...vendors],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'none'"],
  })
    .map(([kind, sources]) => `${kind} ${sources.join(' ')}`)
    .join('; ')
}

/** Writes the policy into the built start page. */
export function securityPolicy(settings: Settings): RsbuildPlugin {
  return {
    name: 'security-policy',
    setup(api) {
      api.onAfterBuild(async () => {
        const file = join(api.context.distPath, 'index.html')
        const page = await readFile(file, 'utf8')
        const [head, rest] = page.split(/(?<=<meta charset="utf-8"[^>]*>)/)
        if (!rest) throw new Error('The start page names no character set: the security policy has no place')
        const policy = `<meta http-equiv="Content-Security-Policy" content="${policyFor(page, settings)}">`
        await writeFile(file, head + policy + rest)
      })
    },
  }
}
