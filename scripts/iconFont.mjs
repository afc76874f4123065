// Makes the icon font and its names from src/components/kit/icons/icons.tsv. Run it after a change of the table:
//   npm install --no-save fonteditor-core@2.6.3 @tabler/icons-webfont@3.49.0 && node scripts/iconFont.mjs
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs'
import fonteditor from 'fonteditor-core'

const folder = 'src/components/kit/icons'
const source = 'node_modules/@tabler/icons-webfont'
const { createFont, woff2 } = fonteditor

// The thin drawing (stroke width 1.5) suits Chinese text.
const drawings = Object.fromEntries(
  [
    ['outline', 'tabler-icons-300'],
    ['filled', 'tabler-icons-filled'],
  ].map(([kind, file]) => [
    kind,
    {
      font: createFont(readFileSync(`${source}/dist/fonts/${file}.ttf`), { type: 'ttf' }).get(),
      codes: new Map(
        [
          ...readFileSync(`${source}/dist/${file}.css`, 'utf8').matchAll(
            /\.ti-([\w-]+):before \{\s*content: "\\(\w+)"/g,
          ),
        ].map(([, name, code]) => [name, Number.parseInt(code, 16)]),
      ),
    },
  ]),
)

/**
 * Turns "outline/plane" into a glyph: the part before the slash picks the font, the style sheet's
 * map gives the name's code point, and cmap leads from there to the index in glyf. An unknown name
 * falls through these lookups as undefined and ends in the error.
 */
function drawing(file) {
  const [kind, name] = file.split('/')
  const { font, codes } = drawings[kind]
  const found = font.glyf[font.cmap[codes.get(name)]]
  if (!found) throw new Error(`The icon set has no ${file}`)
  return found
}

/**
 * The first line holds the column titles. The order of the columns counts, not their titles.
 */
const icons = readFileSync(`${folder}/icons.tsv`, 'utf8')
  .trim()
  .split('\n')
  .slice(1)
  .map((line) => line.split('\t'))
  .map(([code, name, meaning, file]) => ({ code, name, meaning, file }))

// One glyph for each picture, under all code points that show it.
const glyphs = new Map()
// Two rows with the same file share one glyph: it keeps the first row's name and collects both
// code points. The spread makes a copy with a list of its own, so the source font's glyph keeps
// its code points.
for (const { code, name, file } of icons) {
  const glyph = glyphs.get(file) ?? { ...drawing(file), name, unicode: [] }
  glyph.unicode.push(Number(code))
  glyphs.set(file, glyph)
}

const { font } = drawings.outline
const made = createFont()
// Outline and filled glyphs share the outline font's measures. Glyph 0 stays first, because fonts
// show it for characters that they lack.
made.set({
  ...made.get(),
  head: font.head,
  hhea: font.hhea,
  'OS/2': font['OS/2'],
  name: { fontFamily: 'iconfont', fontSubFamily: 'Regular', fullName: 'iconfont', version: '1.0' },
  glyf: [font.glyf[0], ...glyphs.values()],
  cmap: {},
})
// The WOFF2 encoder has to be loaded before write can use it.
await woff2.init()
writeFileSync(`${folder}/iconfont.woff2`, Buffer.from(made.write({ type: 'woff2', hinting: false })))
copyFileSync(`${source}/LICENSE`, `${folder}/iconfont.LICENSE.txt`)

/**
 * A name such as arrow-left is no valid bare key and gets quotes.
 */
const key = (name) => (/^\w+$/.test(name) ? name : `'${name}'`)
writeFileSync(
  `${folder}/iconNames.ts`,
  `// Made by scripts/iconFont.mjs from icons.tsv.
/** The code point of every icon in the font. */
export const iconNames = {
${icons.map(({ code, name, meaning }) => `  /** ${meaning[0].toUpperCase()}${meaning.slice(1)}. */\n  ${key(name)}: ${code},`).join('\n')}
} as const
`,
)
