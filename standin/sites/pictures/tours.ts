/*
 * Supplies the landscapes for products and cities and the pictures of the catalogue. The drawings
 * are read from files once, when the module loads, so a missing file stops the import and not a
 * later request. The catalogue table calls landscape while it is built and must therefore come
 * after the map.
 */
import { hashPick } from '../../backend/values/hash'
import { type Drawing, readDrawing } from './drawings'

/**
 * Each entry is both a file name under tours and the key for its lookup. Adding one may change
 * which landscape other names get.
 */
const names = ['river', 'lake', 'beach', 'mountains', 'water-town', 'bamboo', 'desert']
/**
 * The map keeps the order of the names, so the list from which the hash picks is the same on each
 * start.
 */
const landscapes = new Map(names.map((name) => [name, readDrawing(`tours/${name}`)]))

/** The landscape of this name; for any other name one of them. */
export const landscape = (name: string): Drawing =>
  landscapes.get(name) ?? hashPick([...landscapes.values()], 'landscape', name)

/**
 * Takes path data where the tile of the drawings module takes a glyph. With evenodd, a figure
 * inside another becomes a hole: the two slots of the ticket in classify856 show the tint. An
 * empty accent draws nothing.
 */
const tile = (colour: string, tint: string, shape: string, accent = ''): Drawing => ({
  width: 88,
  height: 88,
  markup: `<rect width="88" height="88" rx="24" fill="${tint}"/><path d="${shape}" fill="${colour}" fill-rule="evenodd"/><path d="${accent}" fill="${colour}" opacity=".5"/>`,
})

/**
 * Each pair is a colour and its tint, spread into the first two parameters of tile.
 */
const blue = ['#1268c4', '#e8f2fd'] as const
const teal = ['#0b8a83', '#e3f5f4'] as const
const green = ['#2f8f17', '#eaf7e6'] as const
const amber = ['#c47a0c', '#fdf3e1'] as const
/**
 * The categories take the five pairs in turn, so neighbours in the list differ in colour.
 */
const slate = ['#3f5672', '#e9eef5'] as const

/** The banners of the catalogue, and a tile for each of its categories. */
export const cataloguePictures: Record<string, Drawing> = {
  banner1: landscape('river'),
  banner2: landscape('lake'),
  banner3: landscape('beach'),
  classify855: tile(...blue, 'M20 62l18-31 11 18 5-7 14 20z', 'M57 25a6 6 0 1 0 .1 0z'),
  classify851: tile(...teal, 'M22 45a22 21 0 0 1 44 0H46v16h10v4H32v-4h10V45z', 'M22 45h44v2H22z'),
  classify860: tile(...green, 'M44 21l14 18h-6l11 16H47v11h-6V55H25l11-16h-6z'),
  classify856: tile(...amber, 'M22 30h44v9a5 5 0 0 0 0 10v9H22v-9a5 5 0 0 0 0-10zM50 34h3v8h-3zM50 46h3v8h-3z'),
  classify880: tile(...slate, 'M22 48l22-5 22 5-7 16H29z', 'M30 34h10V24h8v10h10v12H30z'),
  classify839: tile(...blue, 'M22 34l5 1 3 6 9 3-2-21 6 2 9 22 11 3q5 2 3 6l-43-12z', 'M22 61h44v4H22z'),
  classify840: tile(...teal, 'M20 43l5-1 5 4 9-3-11-16 6-2 18 14 11-3q5-1 5 4L27 54z', 'M22 61h44v4H22z'),
  classify803: tile(...green, 'M44 65L30 48a22 22 0 0 1 28 0z', 'M26 43l-6-7a38 38 0 0 1 48 0l-6 7a29 29 0 0 0-36 0z'),
  classify872: tile(...amber, 'M26 33h36v31H26zM34 38h3v21h-3zM51 38h3v21h-3z', 'M35 33V23h18v10h-4v-6H39v6z'),
  'classify-1': tile(...slate, 'M25 25h17v17H25zM46 46h17v17H46z', 'M46 25h17v17H46zM25 46h17v17H25z'),
}
