import type { RsbuildPlugin } from '@rsbuild/core'
import { pageFolder, routes } from '../src/services/core/routes'

/**
 * The script that names a page's files to the parser, from the list of all files and each address's places in it. A
 * style sheet may fail before the router runs or after: it is taken out, so that the router asks for it anew, and a
 * router that has drawn already is told.
 */
const namingScript = (files: string[], places: Record<string, number[]>) => String.raw`{
const files = ${JSON.stringify(files)}
const places = new Map(${JSON.stringify(Object.entries(places))})
const tag = (file) => file.endsWith('.css') ? '<link rel="stylesheet" href="' + file + '">' : '<script src="' + file + '"><\/script>'
const own = places.get(location.hash.replace(/^#\/?|\?.*/g, '')) ?? []
document.write(own.map((place) => tag(files[place])).join(''))
for (const link of document.querySelectorAll('link')) link.onerror = () => (link.remove(), dispatchEvent(new Event('styleslost')))
}`

/**
 * Has the start page load the files of the page that its address names, side by side with its own. The router then
 * finds them there and draws at once: no second round of requests, and no empty frame in between.
 */
export const pageFiles = (): RsbuildPlugin => ({
  name: 'page-files',
  apply: 'build',
  setup(api) {
    api.modifyHTMLTags(({ headTags, bodyTags }, { compilation }) => {
      const splits = [...compilation.modules].flatMap(({ blocks }) => blocks)
      const filesOf = (path: string) => {
        const split = splits.find(({ dependencies }) => dependencies[0]?.request === `./${pageFolder(path)}/index.tsx`)
        const chunks = (split && compilation.chunkGraph.getBlockChunkGroup(split)?.chunks) ?? []
        const own = chunks.filter((chunk) => !chunk.canBeInitial()).flatMap((chunk) => [...chunk.files])
        // Styles first, and no script deferred: only so do older web views wait for them before a page measures itself.
        return [...own.filter((file) => file.endsWith('.css')), ...own.filter((file) => file.endsWith('.js'))]
      }
      const pages = routes.map(({ path }) => [path, filesOf(path)] as const).filter(([, own]) => own.length > 0)
      if (pages.length === 0) throw new Error('The files of the pages were not found in the bundle')
      const files = [...new Set(pages.flatMap(([, own]) => own))]
      const places = Object.fromEntries(pages.map(([path, own]) => [path, own.map((file) => files.indexOf(file))]))
      // The page's styles follow those of the start; the start script runs last, and nothing is drawn before it has.
      const start = headTags.filter(({ tag }) => tag === 'script')
      return {
        headTags: [
          ...headTags.filter((tag) => !start.includes(tag)),
          { tag: 'script', children: namingScript(files, places) },
          ...start.map((script) => ({ ...script, attrs: { ...script.attrs, blocking: 'render' } })),
        ],
        bodyTags,
      }
    })
  },
})
