import { join } from 'node:path'
import { folder, type Handler, send } from '../files'
import { destinations } from './destinations'
import { payCentre } from './pay'
import { faceHost, pictureHost, uploadHost } from './pictures'

// The vendor's address answers a plain script that calls back once the map objects are there.
const mapScript: Handler = (request, response) => {
  const { searchParams } = new URL(request.url ?? '/', 'http://map')
  const callback = JSON.stringify(searchParams.get('callback') ?? '')
  const code = `import('/sites/map/maps').then(({ maps }) => { window.qq = { ...window.qq, maps }; window[${callback}]?.() })`
  send(response, '.ts', code)
}

// What the client tells of its use is heard and forgotten.
const sink: Handler = (_, response) => send(response, 'application/json', '{}')

/** The service's back office, to which the client hands an order over. */
const office: Handler = (_, response) =>
  send(response, '.html', '<!doctype html><html lang="zh-CN"><title>商旅后台</title><p>商旅后台</p></html>')

/** What others offer on the network and the client uses: pictures, maps, captcha and so on. */
export const sites: [path: string, handler: Handler][] = [
  ['/sites/map/api/js', mapScript],
  ['/sites/pay', payCentre],
  ['/sites/office', office],
  ['/sites/pictures', pictureHost],
  ['/sites/faces', faceHost],
  ['/sites/avatar', faceHost],
  ['/sites/upload', uploadHost],
  ['/sites/tracking', sink],
  ['/sites/destinations', destinations],
  ['/sites', folder(import.meta.dirname)],
]

const assistant = folder(join(import.meta.dirname, 'assistant'))

/** One page plays the travel assistant, the registration assistant and the customer service. */
export const assistantPages: Handler = (request, response, next) => {
  request.url = request.url?.replace('/client/authorize', '/')
  return assistant(request, response, next)
}
