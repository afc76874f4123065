/*
 * Composes wide pictures, all 750 units across, by laying markup strings over one gradient sky.
 * What comes later in a string is painted on top, so far towers precede near ones and text comes
 * last. Fixed scenes are built once when the module loads, while the functions with a title build
 * a new drawing for each call. The night ride borrows the car drawing and strips its ellipse, a
 * pale ground shadow that would not suit a dark street.
 */
import { hash, hashBetween } from '../../backend/values/hash'
import { car, type Drawing, type Glyph, glyph, text } from './drawings'

/** All banners share the evening sky of the home page: it is dark where text may stand. */
const evening = (height: number, markup: string, glow = '#ffb59e'): Drawing => ({
  width: 750,
  height,
  markup: `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#162840"/><stop offset=".45" stop-color="#2f587c"/><stop offset=".85" stop-color="${glow}"/></linearGradient><rect width="750" height="${height}" fill="url(#sky)"/>${markup}`,
})

/** A row of towers that stand on the line `base`; some windows are lit. */
function skyline(name: string, base: number, high: number, colour: string, isLit = false): string {
  // Towers are 41 wide and stand 45 apart. The first begins at -6 and the last at 16 * 45 - 6 =
  // 714, ending at 755, so the row runs past both edges of the 750 frame.
  return Array.from({ length: 17 }, (_, place) => {
    // The height depends on the row's name and the place, not on chance, so a row looks the same
    // after each start.
    const [x, height] = [place * 45 - 6, hashBetween(high * 0.35, high, name, place)]
    // Two windows per 18 units of height: a tower of 100 gets 5 rows, thus 10 panes. The lowest
    // bit of the pane number gives the column and the rest the row. Panes whose hash is 0.4 or
    // more stay dark and add nothing to the path.
    const windows = Array.from({ length: isLit ? Math.floor(height / 18) * 2 : 0 }, (_, pane) =>
      hash(name, place, pane) < 0.4
        ? `M${x + 9 + (pane % 2) * 15} ${base - height + 9 + (pane >> 1) * 17}h7v7h-7z`
        : '',
    )
    // The tower runs down to 999, far below the frame, which cuts it off; a street painted
    // afterwards can cover its foot. Without lit windows the second path is empty and draws
    // nothing.
    return `<path d="M${x} ${base - height}h41V999h-41z" fill="${colour}"/><path d="${windows.join('')}" fill="#ffd9a8"/>`
  }).join('')
}

/**
 * A bank of ten overlapping circles, moved left by the shift so that two banks do not line up.
 */
const clouds = (y: number, colour: string, shift: number) =>
  Array.from({ length: 10 }, (_, place) => {
    // The step of 88 is twice the smallest radius, so neighbours leave no gap between their widest
    // points. The height y is part of the hash and gives each bank its own shape.
    const radius = hashBetween(44, 70, 'cloud', y, place)
    return `<circle cx="${place * 88 - shift}" cy="${y + radius * 0.4}" r="${radius}" fill="${colour}"/>`
  }).join('')

/** An airliner that climbs out of the clouds. */
export const airliner = evening(
  248,
  `<circle cx="150" cy="166" r="30" fill="#fff1e6"/>${clouds(204, '#c9b3bb', 20)}${clouds(230, '#7c8aa8', 60)}
  <g transform="translate(360 92) rotate(-9)"><path d="M-230 14H0v4h-230z" fill="#fff" opacity=".22"/><path d="M112 8 84-22h15l52 30z" fill="#aab6c5"/><path d="M18 8 2-32h17L58 6z" fill="#fa5e5b"/><path d="M8 6h200q30 2 42 18-6 10-34 10H72Q36 30 8 12z" fill="#fff"/><path d="M50 28h198q-8 6-32 6H72z" fill="#dfe5ee"/><path d="M70 16h136" stroke="#33445a" stroke-width="4" stroke-dasharray="4 6"/><path d="M220 13h12l8 7h-20z" fill="#33445a"/><rect x="128" y="35" width="32" height="14" rx="7" fill="#eef2f7"/><path d="M112 25h48L92 64H76z" fill="#cdd5df"/></g>`,
)

/** A fast train on its viaduct. */
export const fastTrain = evening(
  248,
  `<circle cx="660" cy="92" r="26" fill="#fff1e6"/><path d="M0 150q120-70 250-20t260-6 240 20v104H0z" fill="#46597a"/>
  <path d="M0 104h440q70 2 138 40 8 12-12 12H0z" fill="#fff"/><path d="M0 146h580q4 10-14 10H0z" fill="#cdd5df"/><path d="M0 137h565l8 5H0z" fill="#fa5e5b"/><path d="M10 122h420" stroke="#33445a" stroke-width="13" stroke-dasharray="24 9"/><path d="M456 112q34 4 62 18h-62z" fill="#33445a"/><path d="M137 104v52M302 104v52" stroke="#aab6c5" stroke-width="2"/>
  <path d="M0 156h750v92H0z${Array.from({ length: 8 }, (_, arch) => `M${arch * 100 + 10} 248v-44a40 34 0 0 1 80 0v44z`).join('')}" fill="#1f344f" fill-rule="evenodd"/>`,
)

/** A car in the streets at night. */
export const nightRide = evening(
  400,
  `${skyline('far', 320, 190, '#2a4262')}${skyline('near', 320, 120, '#1b2f4a', true)}<path d="M0 320h750v80H0z" fill="#101e31"/><path d="M0 372h750" stroke="#46597a" stroke-width="4" stroke-dasharray="44 30"/><g transform="translate(450 266)">${car.markup.replace(/<ellipse[^>]*>/, '')}</g>`,
  '#46597a',
)

/** A city after work. */
export const city = evening(400, skyline('far', 400, 150, '#46597a') + skyline('near', 400, 90, '#1f344f', true))

/**
 * Built once and shared by the banners and offers; its towers are kept low to leave room for the
 * words above.
 */
const darkCity = skyline('far', 400, 120, '#2a4262') + skyline('near', 400, 70, '#1b2f4a', true)

/** A headline under the sign of what it speaks about. */
export const banner = (title: string, sign: Glyph): Drawing =>
  evening(400, darkCity + glyph(sign, 339, 96, 72, '#ffb59e') + text(title, 375, 230, 40, '#fff'), '#2f587c')

/** The same as a low strip. */
export const strip = (title: string, sign: Glyph): Drawing =>
  evening(172, glyph(sign, 170, 50, 72, '#ffb59e') + text(title, 425, 100, 40, '#fff'), '#2f587c')

/** A banner that is to be tapped. */
export const offer = (title: string, action: string): Drawing =>
  evening(
    400,
    `${darkCity}${text(title, 375, 130, 44, '#fff')}<rect x="215" y="190" width="320" height="92" rx="16" fill="#d93a3a"/>${text(action, 375, 248, 34, '#fff')}`,
    '#2f587c',
  )
