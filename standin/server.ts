import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join } from 'node:path'
import { rspack } from '@rsbuild/core'
import { backend } from './backend/server'

type Next = (problem?: unknown) => void
export type Handler = (request: IncomingMessage, response: ServerResponse, next: Next) => unknown

export interface StandinContext {
  port: number
  /** The client's start page as it was built. */
  startPage(): Promise<string>
}

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
}

/** Serves a folder of plain files; TypeScript goes out as the script that a browser reads. */
export function folder(root: string): Handler {
  return async (request, response, next) => {
    const path = decodeURIComponent((request.url ?? '/').split('?')[0] ?? '/')
    if (path.includes('..')) return next()
    const file = join(root, path.endsWith('/') ? `${path}index.html` : path)
    try {
      const body =
        extname(file) === '.js'
          ? (
              await rspack.experiments.swc.transform(await readFile(file.replace(/js$/, 'ts'), 'utf8'), {
                jsc: { parser: { syntax: 'typescript' }, target: 'es2022' },
              })
            ).code
          : await readFile(file)
      response.setHeader('content-type', types[extname(file)] ?? 'application/octet-stream')
      response.setHeader('cache-control', 'no-cache')
      response.end(body)
    } catch {
      next()
    }
  }
}

// Before the client's first script: a native host has hooked the prompt by then.
const hook = "window.prompt=function(command,text){parent.command&&parent.command(window,command,text);return ''}"
const hookHash = createHash('sha256').update(hook).digest('base64')

/** The world around the client: the phone at "/", the backend, the outside sites; the client itself lies at "/app/". */
export function standins(context: StandinContext): [path: string, handler: Handler][] {
  return [
    ['/phone', folder(join(import.meta.dirname, 'host'))],
    ['/backend', backend()],
    [
      '/',
      async (request, response, next) => {
        const path = (request.url ?? '').split('?')[0]
        if (path === '/') return folder(join(import.meta.dirname, 'host'))(request, response, next)
        if (path !== '/app/' && path !== '/app/index.html') return next()
        response.setHeader('content-type', 'text/html; charset=utf-8')
        response.setHeader('cache-control', 'no-cache')
        const page = (await context.startPage()).replace("script-src 'self'", `$& 'sha256-${hookHash}'`)
        response.end(page.replace(/<meta charset="utf-8"[^>]*>/, `$&<script>${hook}</script>`))
      },
    ],
  ]
}
