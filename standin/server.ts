import { createServer } from 'node:http'
import { join } from 'node:path'
import { backend } from './backend/server'
import { folder, type Handler, refuseBadPath, send } from './files'
import { assistantPages, sites } from './sites'
import { hookedPage } from './startPage'

interface StandinContext {
  host: string
  port: number
  /** The client's start page, or the gallery's, as it was built. */
  startPage(entry: 'index' | 'gallery'): Promise<string>
  /** The files carry their content's hash in their names. */
  isRelease: boolean
  /** Not when the client talks to a real backend. */
  hasBackend: boolean
}

/** The world around the client: the phone at "/", the backend, the outside sites; the client itself lies at "/app/". */
export function standins({
  host,
  port,
  startPage,
  isRelease,
  hasBackend,
}: StandinContext): [path: string, handler: Handler][] {
  const phone = folder(join(import.meta.dirname, 'host'))
  serveAssistant(host, port + 1)
  return [
    ['/', refuseBadPath],
    hasBackend
      ? ['/backend', backend()]
      : ['/phone/backend', (_, response) => send(response, '.ts', 'export const hasStandinBackend = false')],
    ['/phone', phone],
    ...sites,
    [
      '/app/static',
      (_, response, next) => {
        // A packaged client never asks again for what it has.
        if (isRelease) response.setHeader('cache-control', 'max-age=31536000, immutable')
        next()
      },
    ],
    [
      '/',
      async (request, response, next) => {
        const path = request.url?.split('?')[0]
        if (path === '/') return phone(request, response, next)
        const isGallery = !isRelease && path === '/app/gallery.html'
        if (path !== '/app/' && path !== '/app/index.html' && !isGallery) return next()
        send(response, '.html', hookedPage(await startPage(isGallery ? 'gallery' : 'index'), request))
      },
    ],
  ]
}

/** The assistant's pages are another origin's: only so do the client's checks of their messages mean something. */
function serveAssistant(host: string, port: number): void {
  const server = createServer((request, response) =>
    refuseBadPath(request, response, () => assistantPages(request, response, () => response.writeHead(404).end())),
  )
  server.on('error', () => console.error(`Port ${port} is taken: the assistant's pages stay empty.`))
  server.listen(port, host)
  server.unref()
}
