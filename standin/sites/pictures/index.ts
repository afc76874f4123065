import type { ServerResponse } from 'node:http'
import { uploadSignature } from '../../backend/rules/token'
import { worldOf } from '../../backend/worlds'
import { type Handler, send } from '../../files'
import { readBody } from '../../readBody'
import { airliner } from './banners'
import { airline, company, type Drawing, dusk, face, invoice, squareCode, stranger, toSvg, word } from './drawings'
import { hotelPicture } from './hotels'
import { numbered, pictures } from './names'
import { landscape } from './tours'

interface Asked {
  /** The last folder and the file's name without its ending. */
  folder: string
  name: string
  path: string
  size?: { width: number; height: number }
}

/** Reads an address with the suffixes by which image hosts cut pictures: "!/both/80x80", "!150x110", "!80", "?imageView2…". */
function readAddress(url: string): Asked {
  const [path = '', suffix = ''] = decodeURIComponent(url).split(/[!?](.*)/s)
  const [folder = '', file = ''] = path.split('/').slice(-2)
  const [, width, height = width] = /(\d+)(?:x|\/h\/)?(\d+)?(?:\/format.*)?$/.exec(suffix) ?? []
  // "!/fw/300" limits the width and keeps the proportions.
  const size = width && !suffix.startsWith('/fw/') ? { width: Number(width), height: Number(height) } : undefined
  return { folder, name: file.replace(/\.\w+$/, ''), path, size }
}

const brandIcons: Record<string, string> = { baggage: '行李', change: '改期', lounge: '贵宾', priority: '优先' }

// What takes its look from its name, by folder.
const families: Record<string, (name: string, size: Asked['size']) => Drawing> = {
  airlines: airline,
  logo: company,
  BrandIcon: (code) => word(brandIcons[code] ?? code, '#3f5672', '#e9eef5'),
  hotels: hotelPicture,
  products: landscape,
  cities: landscape,
  advertisements: (name) => (name.startsWith('panel-31') ? dusk : airliner),
  invoices: () => invoice,
}

function show(response: ServerResponse, drawing: Drawing, { size }: Asked, cache?: string): void {
  send(response, '.svg', toSvg(drawing, size), cache)
}

/** The pictures that the app, its partners and the orders name by file. */
export const pictureHost: Handler = ({ url = '' }, response) => {
  const asked = readAddress(url)
  const name = asked.name.toLowerCase()
  const drawing = families[asked.folder]?.(asked.name, asked.size) ?? pictures[name] ?? numbered(name)
  // As on a real image host, the picture of an address never changes.
  if (drawing) return show(response, drawing, asked, 'max-age=3600')
  console.log(`[pictures] nothing is called ${asked.path}`)
  response.statusCode = 404
  response.end()
}

/** Pictures of people: what they have uploaded, else their names. */
export const faceHost: Handler = (request, response) => {
  const asked = readAddress(request.url ?? '')
  const world = worldOf(request)
  const own = world.pictures.get(asked.path)
  if (own) return send(response, own.type, own.bytes)
  if (asked.name.endsWith('-qr')) return show(response, squareCode(asked.name), asked)
  const person = world.findPerson(asked.name) ?? world.advisers.find(({ userCode }) => userCode === asked.name)
  show(response, person ? face(person.name) : stranger, asked)
}

/** Takes a picture by the storage vendor's form: the signed policy says under which path. */
export const uploadHost: Handler = async (request, response) => {
  const form = await new Response(new Uint8Array(await readBody(request)), {
    headers: { 'content-type': request.headers['content-type'] ?? '' },
  }).formData()
  const file = form.get('file')
  const policy = JSON.parse(Buffer.from(String(form.get('policy')), 'base64').toString())
  const signature = uploadSignature(request.url?.slice(1) ?? '', policy.date, String(form.get('policy')))
  if (!(file instanceof File) || form.get('authorization') !== signature) {
    response.statusCode = 401
    return send(response, 'application/json', JSON.stringify({ message: 'signature error' }))
  }
  const url = String(policy['save-key'])
  worldOf(request).pictures.set(url, { type: file.type, bytes: Buffer.from(await file.arrayBuffer()) })
  const answer = { file_size: file.size, mimetype: file.type, 'image-type': file.type.replace('image/', ''), url }
  send(response, 'application/json', JSON.stringify({ ...answer, 'image-frames': 1 }))
}
