import type { ComponentType } from 'react'
import { pageFolder } from './routes'

interface PageModule {
  default: ComponentType
}

// Every page folder becomes a chunk of its own, fetched when its address is first shown.
const pages = import.meta.webpackContext('../', {
  mode: 'lazy',
  regExp: /^\.\/(pages|package\w+|moduleTrain)\/.*\/index\.tsx$/,
  exclude: /[\\/]parts[\\/]/,
})

/** The page's module; nothing when the address is known but no page has been built for it. */
export async function loadPage(path: string): Promise<PageModule | undefined> {
  const file = `./${pageFolder(path)}/index.tsx`
  return pages.keys().includes(file) ? ((await pages(file)) as PageModule) : undefined
}
