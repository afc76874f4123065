import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, sep } from 'node:path'
import { rspack } from '@rsbuild/core'

type Next = (problem?: unknown) => void
export type Handler = (request: IncomingMessage, response: ServerResponse, next: Next) => unknown

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.ts': 'text/javascript; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.webm': 'video/webm',
}

export function send(response: ServerResponse, type: string, body: string | Buffer, cache = 'no-cache'): void {
  response.setHeader('content-type', types[type] ?? type)
  response.setHeader('cache-control', cache)
  response.end(body)
}

/** A script of the stand-ins as a browser reads it. */
async function script(file: string): Promise<string> {
  const { code } = await rspack.experiments.swc.transform(await readFile(file, 'utf8'), {
    jsc: { parser: { syntax: 'typescript' }, target: 'es2022' },
  })
  return code
}

/** Stands before all other handlers, which may then read and decode the path without care. */
export const refuseBadPath: Handler = (request, response, next) => {
  try {
    decodeURIComponent(new URL(request.url ?? '/', 'http://folder').href)
  } catch {
    return response.writeHead(400).end()
  }
  return next()
}

/** Serves a folder of plain files; an address without an ending is a script, as imports name it. */
export function folder(root: string): Handler {
  return async (request, response, next) => {
    const { pathname } = new URL(request.url ?? '/', 'http://folder')
    const file = join(root, pathname.endsWith('/') ? `${pathname}index.html` : decodeURIComponent(pathname))
    if (!file.startsWith(root + sep)) return next()
    try {
      if (extname(file)) send(response, extname(file), await readFile(file))
      else send(response, '.ts', await script(`${file}.ts`))
    } catch {
      next()
    }
  }
}
