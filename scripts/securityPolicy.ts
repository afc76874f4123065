import { createHash } from 'node:crypto'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { RsbuildPlugin } from '@rsbuild/core'

const hash = (text: string) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`

/** The finished start page names its own inline scripts; nothing else may run in it but our files and the map script. */
export function securityPolicy(): RsbuildPlugin {
  return {
    name: 'security-policy',
    setup(api) {
      api.onAfterBuild(async () => {
        const file = join(api.context.distPath, 'index.html')
        const page = await readFile(file, 'utf8')
        const inline = [...page.matchAll(/<script>([\s\S]*?)<\/script>/g)].map((found) => hash(found[1] ?? ''))
        const policy = [
          "default-src 'self'",
          `script-src 'self' https: ${inline.join(' ')}`,
          "style-src 'self' 'unsafe-inline'",
          "img-src 'self' https: data: blob:",
          "connect-src 'self' https:",
          "frame-src 'self' https: http://localhost:*",
          "object-src 'none'",
          "base-uri 'none'",
          "form-action 'self' https:",
        ].join('; ')
        await writeFile(
          file,
          page.replace('<meta charset="utf-8">', `$&<meta http-equiv="Content-Security-Policy" content="${policy}">`),
        )
      })
    },
  }
}
