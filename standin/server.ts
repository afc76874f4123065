import { join } from 'node:path'
import { backend } from './backend/server'
import { folder, type Handler, send } from './files'
import { hookedPage } from './startPage'

export type { Handler } from './files'

export interface StandinContext {
  port: number
  /** The client's start page as it was built. */
  startPage(): Promise<string>
}

/** The world around the client: the phone at "/", the backend, the outside sites; the client itself lies at "/app/". */
export function standins({ startPage }: StandinContext): [path: string, handler: Handler][] {
  const phone = folder(join(import.meta.dirname, 'host'))
  return [
    ['/phone', phone],
    ['/backend', backend()],
    [
      '/',
      async (request, response, next) => {
        const path = request.url?.split('?')[0]
        if (path === '/') return phone(request, response, next)
        if (path !== '/app/' && path !== '/app/index.html') return next()
        send(response, '.html', hookedPage(await startPage(), request))
      },
    ],
  ]
}
