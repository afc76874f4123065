import { hash, hashBetween, hashPick } from '../../backend/values/hash'
import { type Drawing, readDrawing } from './drawings'

const read = (file: string) => readDrawing(`hotels/${file}`)

/** Darkens the sky, on which the page writes in white. */
const nightfall =
  '<linearGradient id="nightfall" x2="0" y2="1"><stop offset=".3" stop-color="#27507c"/><stop offset="1" stop-color="#6f9fd0" stop-opacity="0"/></linearGradient><path d="M0 0h750v340H0z" fill="url(#nightfall)"/>'

/** A drawing in a frame of 750 by 550: its sky and its ground reach the edges, and houses stand beside a narrow one. */
function widened({ width, height, markup }: Drawing): Drawing {
  const across = new RegExp(`<rect x="0" (y="\\d+") width="${width}"([^>]*fill="([^"]+)")`, 'g')
  const sky = /#[\da-f]{6}/.exec(markup)?.[0]
  const ground = [...markup.matchAll(across)].at(-1)?.[3]
  const scale = width < 750 ? 0.72 : 1
  const houses = Array.from({ length: scale < 1 ? 10 : 0 }, (_, place) => {
    const high = hashBetween(50, 150, markup.length, place)
    const x = place < 5 ? place * 58 : 176 + place * 58
    return `<rect x="${x}" y="${440 - high}" width="52" height="${high}" fill="#6c84a6" opacity=".28"/>`
  }).join('')
  const drawn = markup.replace(across, '<rect x="-500" $1 width="1750"$2')
  const bottom = scale < 1 ? 460 : 481
  const place = `translate(${375 - (width * scale) / 2} ${bottom - height * scale}) scale(${scale})`
  return {
    width: 750,
    height: 550,
    markup: `<path d="M0 0h750v550H0z" fill="${sky}"/><path d="M0 450h750v100H0z" fill="${ground}"/><g transform="${place}">${drawn}</g>${houses}${nightfall}`,
  }
}

const resort = read('hotel-resort-wide')
const houses = ['grand', 'resort', 'tower', 'town'].map((kind) => {
  const upright = read(`hotel-${kind}`)
  return { upright, wide: widened(kind === 'resort' ? resort : upright) }
})
const rooms = { double: read('room-double'), twin: read('room-twin') }

/** The lower part of the resort, of which a form covers the water. */
export const hotelBanner: Drawing = {
  width: 750,
  height: 248,
  markup: `<g transform="translate(0 -160)">${resort.markup}</g>`,
}

/** The name turns the colours a little, and may mirror the picture. */
function varied({ width, height, markup }: Drawing, name: string): Drawing {
  const mirror = hash('mirror', name) < 0.5 ? `transform="translate(${width} 0) scale(-1 1)"` : ''
  const filter = `<filter id="hue" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${hashBetween(-22, 22, 'hue', name)}"/></filter>`
  return { width, height, markup: `${filter}<g filter="url(#hue)" ${mirror}>${markup}</g>` }
}

/** "HBJS01" is a hotel, "HBJS01-2" another view of it, and "HBJS01-twin-2" one of its rooms. */
export function hotelPicture(name: string, size?: { width: number; height: number }): Drawing {
  const [hotel = '', view] = name.split('-')
  if (view === 'double' || view === 'twin') return varied(rooms[view], name)
  const { upright, wide } = hashPick(houses, 'house', hotel)
  return varied(size && size.width <= size.height ? upright : wide, name)
}
