/*
 * Builds pictures as strings of SVG. The helpers for glyphs and text return bare markup in the
 * caller's coordinates, the other functions put such pieces into a frame, and toSvg finally wraps
 * a frame into a whole document. Because a drawing holds its inner markup only, one can be placed
 * inside another, as the invoice does with the square code and the stamp. Colours that depend on a
 * name are picked by its hash, so the same name keeps its colour.
 */
import { readFileSync } from 'node:fs'
import { hash, hashPick } from '../../backend/values/hash'
import glyphs from './glyphs.json' with { type: 'json' }

/**
 * The keys of the JSON file are the type, so a glyph name that is missing there fails to compile
 * unless it is cast.
 */
export type Glyph = keyof typeof glyphs

/** A picture: its inner markup in a frame of its own measures. */
export interface Drawing {
  /**
   * Width and height are units of the drawing's own coordinates. They become pixels only when
   * toSvg is given no other size.
   */
  width: number
  height: number
  /**
   * Goes without the outer svg element, which toSvg adds; with it, a drawing could not simply be
   * put into a group of another.
   */
  markup: string
}

const drawing = (width: number, height: number, markup: string): Drawing => ({ width, height, markup })

/** A picture that is kept as a file, by its path from here. */
export function readDrawing(file: string): Drawing {
  // The path is resolved from this module, not from the working directory. The read blocks and
  // throws when the file does not exist.
  const svg = readFileSync(new URL(`${file}.svg`, import.meta.url), 'utf8')
  // Expects a viewBox that starts at 0 0 and has whole numbers. The s flag lets the markup span
  // lines, and the greedy match runs to the last closing tag. A file of another form raises no
  // error here: its measures become NaN and its markup is empty.
  const [, width, height, markup = ''] = /viewBox="0 0 (\d+) (\d+)"[^>]*>(.*)<\/svg>/s.exec(svg) ?? []
  return { width: Number(width), height: Number(height), markup }
}

/**
 * The paths are drawn on a grid of 24 units, and the scale applies to the stroke as well: at size
 * 40 a stroke of 1.5 comes out 2.5 units wide. x and y are the upper left corner.
 */
export const glyph = (name: Glyph, x: number, y: number, size: number, colour: string, stroke = 1.5) =>
  `<path transform="translate(${x} ${y}) scale(${size / 24})" d="${glyphs[name]}" fill="none" stroke="${colour}" stroke-width="${stroke}" stroke-linecap="round" stroke-linejoin="round"/>`

/**
 * x is the middle of the text and y its baseline, so callers put y a little below the visual
 * centre. The signs that could open a tag or a reference are dropped, not escaped: "A&B" is drawn
 * as "AB". The last argument goes into the tag as it is and holds further attributes.
 */
export const text = (content: string, x: number, y: number, size: number, colour: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${colour}" font-family="system-ui,'PingFang SC','Noto Sans CJK SC',sans-serif" font-weight="700" text-anchor="middle" ${more}>${content.replace(/[<&>]/g, '')}</text>`

/**
 * A glyph of 40 with a margin of 4 on each side fills the frame of 48.
 */
export const icon = (name: Glyph, colour = '#4c5a6b') => drawing(48, 48, glyph(name, 4, 4, 40, colour))

/**
 * The glyph is centred by 22 + 52 + 22 = 96. Its stroke is a bit stronger than an icon's, since it
 * stands on a tint.
 */
export const tile = (name: Glyph, colour: string, tint: string) =>
  drawing(96, 96, `<rect width="96" height="96" rx="24" fill="${tint}"/>${glyph(name, 22, 22, 52, colour, 1.75)}`)

/** A quiet picture for where there is nothing to show. */
export const empty = (name: Glyph) =>
  drawing(
    240,
    240,
    `<ellipse cx="120" cy="204" rx="76" ry="8" fill="#e6eaf2"/><circle cx="120" cy="112" r="84" fill="#e9eef5"/><circle cx="204" cy="44" r="7" fill="#d6deea"/><circle cx="30" cy="70" r="5" fill="#d6deea"/><rect x="76" y="64" width="88" height="96" rx="14" fill="#fff"/>${glyph(name, 92, 84, 56, '#8fa0b5')}`,
  )

/** The evening over the home page: the sky is left to the company's name. */
export const dusk = drawing(
  750,
  336,
  '<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#162840"/><stop offset=".4" stop-color="#2f587c"/><stop offset=".6" stop-color="#a596a3"/><stop offset=".74" stop-color="#ffb59e"/></linearGradient><rect width="750" height="336" fill="url(#sky)"/><circle cx="566" cy="246" r="30" fill="#fff1e6"/><path d="M0 250l96-36 90 30 126-48 128 56 120 8 112-32 78 24v84H0z" fill="#46597a"/><path d="M0 274l152-28 128 30 156-26 132 24 88-16 94 22v56H0z" fill="#1f344f"/>',
)

/** The upper right corner of a card. */
export const flag = (name: Glyph, colour: string) =>
  drawing(64, 64, `<path d="M0 0h64v64H24A24 24 0 0 1 0 40z" fill="${colour}"/>${glyph(name, 14, 14, 36, '#fff', 2)}`)

/**
 * Everything sits in one group, so the rings and the text turn together around the centre at 70,
 * 70. The baseline at 79 puts text of size 26 about in the middle.
 */
export const stamp = (content: string, colour: string) =>
  drawing(
    140,
    140,
    `<g transform="rotate(-18 70 70)" opacity=".8"><circle cx="70" cy="70" r="60" fill="none" stroke="${colour}" stroke-width="4"/><circle cx="70" cy="70" r="52" fill="none" stroke="${colour}" stroke-width="1.5"/>${text(content, 70, 79, 26, colour)}</g>`,
  )

/** A mark on a solid disc, as badges and states have it. */
export const badge = (name: Glyph, colour: string) =>
  drawing(64, 64, `<circle cx="32" cy="32" r="30" fill="${colour}"/>${glyph(name, 14, 14, 36, '#fff', 2)}`)

/**
 * The frame grows with the text: 32 units for each sign and 16 at either end. Four signs give 4 *
 * 32 + 32 = 160, with their middle at 4 * 16 + 16 = 80. This reckons with Chinese signs, which are
 * about as wide as the font size; Latin letters leave more room at the sides.
 */
export const word = (content: string, colour: string, tint: string) =>
  drawing(
    content.length * 32 + 32,
    56,
    `<rect width="100%" height="56" rx="12" fill="${tint}"/>${text(content, content.length * 16 + 16, 39, 30, colour)}`,
  )

export const grade = (level: string) =>
  drawing(72, 32, `<rect width="72" height="32" rx="16" fill="#96590a"/>${text(`VIP${level}`, 36, 23, 20, '#fff5e6')}`)

/**
 * The stem is painted first, and the head, which reaches down to 56, covers its upper end at 52.
 * The head has room for a single sign.
 */
export const pin = (content: string, colour: string) =>
  drawing(
    60,
    90,
    `<path d="M30 52v24" stroke="${colour}" stroke-width="5"/><circle cx="30" cy="80" r="7" fill="#fff" stroke="${colour}" stroke-width="5"/><circle cx="30" cy="29" r="27" fill="${colour}" stroke="#fff" stroke-width="3"/>${text(content, 30, 39, 28, '#fff')}`,
  )

/** A car from above, its nose up. */
export const carFromAbove = drawing(
  44,
  70,
  '<rect x="4" y="2" width="36" height="66" rx="15" fill="#d93a3a" stroke="#fff" stroke-width="3"/><path d="M9 20q13-7 26 0l-3 9H12zM11 56q11 5 22 0l-2-7H13z" fill="#162840"/><path d="M13 31h18v16H13z" fill="#b02a2a"/><path d="M8 6h7M29 6h7" stroke="#ffe3a8" stroke-width="3"/>',
)

/**
 * The ellipse is the shadow on the ground. The night banner removes it by matching the first
 * ellipse element, so the shadow must stay the first and keep that element type.
 */
export const car = drawing(
  220,
  92,
  '<ellipse cx="110" cy="85" rx="104" ry="5" fill="#e6eaf2"/><path d="M6 62q0-14 16-18l34-7q22-23 46-25h38q20 1 42 22l22 4q10 3 10 16v12q0 7-8 7H14q-8 0-8-7z" fill="#fff" stroke="#aab6c5" stroke-width="2.500"/><path d="M7 64h206v3q0 5-7 5H14q-7 0-7-5z" fill="#dfe5ee"/><path d="M68 37q18-17 36-18h14v18z" fill="#33445a"/><path d="M124 19h15q15 1 31 17l-46 1z" fill="#33445a"/><path d="M9 54q3-6 19-7l-3 7z" fill="#f6d9a0"/><rect x="200" y="44" width="12" height="7" rx="3" fill="#fa5e5b"/><path d="M104 46h9M152 46h9" fill="none" stroke="#aab6c5" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/><circle cx="50" cy="70" r="17" fill="#162840"/><circle cx="50" cy="70" r="8" fill="#cdd5df"/><circle cx="170" cy="70" r="17" fill="#162840"/><circle cx="170" cy="70" r="8" fill="#cdd5df"/>',
)

export const driver = drawing(
  96,
  96,
  '<rect x="0" y="0" width="96" height="96" rx="0" fill="#d5deea"/><path d="M12 96q2-28 36-28t36 28z" fill="#33445a"/><path d="M38 68l10 18 10-18z" fill="#fff"/><path d="M46 74h4l2 11-4 5-4-5z" fill="#fa5e5b"/><path d="M41 56h14v12l-7 7-7-7z" fill="#e9bda0"/><ellipse cx="48" cy="43" rx="16" ry="19" fill="#f6d3b9"/><path d="M31 42q-4-23 17-23t17 23l-4-9q-13 2-23-3z" fill="#2a3547"/>',
)

/** A round logo from the first sign of a name. */
export const initial = (name: string) =>
  drawing(
    52,
    52,
    `<circle cx="26" cy="26" r="26" fill="${hashPick(['#0b8a83', '#33445a', '#1268c4', '#96590a', '#2f8f17'], name)}"/>${text(name.charAt(0), 26, 35, 26, '#fff')}`,
  )

/**
 * A quarter arc over a pale circle turns once in 0.9 seconds. The rotation names the centre 40 40,
 * because SVG would otherwise turn it around the origin.
 */
export const ring = drawing(
  80,
  80,
  '<circle cx="40" cy="40" r="30" fill="none" stroke="#e6eaf2" stroke-width="7"/><path d="M40 10a30 30 0 0 1 30 30" fill="none" stroke="#d93a3a" stroke-width="7" stroke-linecap="round"><animateTransform attributeName="transform" type="rotate" from="0 40 40" to="360 40 40" dur="0.9s" repeatCount="indefinite"/></path>',
)

export function face(name: string): Drawing {
  const colours = ['#1268c4', '#2f8f17', '#c47a0c', '#0b8a83', '#3f5672', '#b02a2a']
  // The colour comes from the whole name though two signs are shown, so people with the same given
  // name may still differ. A name of two signs is shown in full.
  const ground = `<rect width="100" height="100" fill="${hashPick(colours, name)}"/>`
  // A Chinese name is known by its given part.
  return drawing(100, 100, ground + text(name.slice(-2), 50, 62, 34, '#fff'))
}

export const stranger = drawing(
  100,
  100,
  '<rect width="100" height="100" fill="#cdd5df"/><circle cx="50" cy="40" r="18" fill="#fff"/><path d="M14 100q4-34 36-34t36 34z" fill="#fff"/>',
)

/**
 * Three squares of 7, 5 and 3 units, each painted over the one before, leave a dark ring with a
 * dark core.
 */
const corner = (x: number, y: number) =>
  `<path d="M${x} ${y}h7v7h-7z" fill="#162840"/><path d="M${x + 1} ${y + 1}h5v5h-5z" fill="#fff"/><path d="M${x + 2} ${y + 2}h3v3h-3z" fill="#162840"/>`

/** Looks like a code to scan, and says nothing. */
export function squareCode(name: string): Drawing {
  // A grid of 21 by 21 with a margin of 2 makes the frame of 25. Index 22 is the second cell of
  // the second row and lands at 3, 3.
  const cells = Array.from({ length: 21 * 21 }, (_, index) => [2 + (index % 21), 2 + Math.floor(index / 21)] as const)
  // About half of the cells are dark. The name and the position decide which, so a name gives the
  // same pattern each time.
  const dark = cells.filter(([x, y]) => hash(name, x, y) < 0.5).map(([x, y]) => `M${x} ${y}h1v1h-1z`)
  const ground = `<path d="M0 0h25v25H0z" fill="#fff"/><path d="${dark.join('')}" fill="#162840"/>`
  // Wipes 8 by 8 cells in three corners. The marks put there are 7 wide, which leaves a white line
  // of one cell towards the pattern.
  const clear = '<path d="M2 2h8v8H2zM15 2h8v8h-8zM2 15h8v8H2z" fill="#fff"/>'
  // The order matters: cells first, then the wiped areas, then the marks, or random cells would
  // show through the corners.
  return drawing(25, 25, ground + clear + corner(2, 2) + corner(16, 2) + corner(2, 16))
}

/**
 * Each entry is a start x, a y and a length: the first becomes "M60 176h220". The invoice strokes
 * them with round caps 10 wide, so a line reaches 5 units further at both ends. The values must
 * fit the ruled table, whose upper part is divided at x = 352.
 */
const writing = [
  [60, 176, 220],
  [60, 204, 160],
  [380, 176, 240],
  [380, 204, 180],
  [60, 264, 260],
  [540, 264, 100],
  [60, 296, 200],
  [560, 296, 80],
  [500, 366, 140],
].map(([x, y, length]) => `M${x} ${y}h${length}`)

/** A form with its code, its table and a seal; grey lines stand for what is written in it. */
export const invoice = drawing(
  700,
  440,
  [
    '<path d="M0 0h700v440H0z" fill="#fffdf8"/>',
    `<g transform="translate(32 28) scale(3.8)">${squareCode('invoice').markup}</g>`,
    text('电子发票', 350, 80, 40, '#96590a', 'letter-spacing="8"'),
    '<path d="M240 98h220M240 104h220M36 144h628v256H36zM36 234h628M36 332h628M352 144v90" fill="none" stroke="#96590a" stroke-width="1.5"/>',
    `<path d="${writing.join('')}" stroke="#cdd5df" stroke-width="10" stroke-linecap="round"/>`,
    `<g transform="translate(540 6) scale(.95)">${stamp('样票', '#d93a3a').markup}</g>`,
  ].join(''),
)

/** A mountain path: the sign of a company. */
export function company(name: string): Drawing {
  // Only the colour varies with the name; adding one to the list may change it for existing names.
  const colour = hashPick(['#0a7d5b', '#1268c4', '#b02a2a'], name)
  return drawing(
    100,
    100,
    `<rect width="100" height="100" fill="#fff"/><path d="M24 62q14-2 18-20t16 0 18 20" fill="none" stroke="${colour}" stroke-width="8" stroke-linecap="round"/><circle cx="50" cy="64" r="6" fill="${colour}"/>`,
  )
}

/** A tail fin with the airline's code. */
export function airline(code: string): Drawing {
  // The full code picks the colour, but at most three of its signs fit on the tile.
  const colour = hashPick(['#1268c4', '#b02a2a', '#0b8a83', '#3f5672', '#96590a', '#0a7d4b', '#5b4a9e'], code)
  return drawing(
    64,
    64,
    `<rect width="64" height="64" rx="12" fill="${colour}"/><path d="M0 52 42 12q4-4 10-4h12v44z" fill="#fff" opacity=".16"/>${text(code.slice(0, 3), 32, 42, 24, '#fff')}`,
  )
}

/** Three people and an arrow: how a purchase in a group goes. */
export const groupSteps = drawing(
  700,
  180,
  [
    ['clipboard-check', '选择产品'],
    ['users', '邀请好友'],
    ['circle-check', '拼团成功'],
  ]
    .map(([name, label], place) => {
      // Steps begin at 50, 290 and 530, and their circles are centred 60 further on. The first
      // arrow spans 198 to 238, between circles that end at 158 and start at 302.
      const x = 50 + place * 240
      // The last step has nothing to point to.
      const next = place < 2 ? glyph('arrow-right', x + 148, 44, 40, '#97a2b0') : ''
      // The entries are plain string arrays to the compiler, hence the cast and the default. A
      // misspelled glyph name is therefore not caught here.
      return `<circle cx="${x + 60}" cy="64" r="48" fill="#fff1f0"/>${glyph(name as Glyph, x + 34, 38, 52, '#d93a3a')}${text(label ?? '', x + 60, 154, 26, '#162840')}${next}`
    })
    .join(''),
)

/** Fills whatever frame the picture is asked for, cut like a photo when its proportions differ. */
export function toSvg({ width, height, markup }: Drawing, size?: { width: number; height: number }): string {
  // Without a size the picture is shown at its own measures, one unit to a pixel.
  const frame = size ?? { width, height }
  // The viewBox keeps the drawing's coordinates, and "slice" scales by the larger ratio and crops
  // around the middle. A drawing of 750 by 248 asked for as 150 by 110 is scaled by 110 / 248,
  // about 0.44, and shows roughly the middle 338 units of its width.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${frame.width}" height="${frame.height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice">${markup}</svg>`
}
