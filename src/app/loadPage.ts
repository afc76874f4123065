import type { ComponentType } from 'react'
import { loginPage, pageFolder, type RouteEntry } from '~/services/core/routes'

interface PageModule {
  default: ComponentType
}

// Every page folder becomes a chunk of its own, fetched when its address is first shown.
const pages = import.meta.webpackContext('../', {
  mode: 'lazy',
  regExp: /^\.\/(pages|package\w+|moduleTrain)\/.*\/index\.tsx$/,
  exclude: /[\\/]parts[\\/]/,
})

/** The component that draws a page, fetched with all that it needs. */
export async function loadPage(route: RouteEntry): Promise<ComponentType> {
  // Every launch leads through the login: it lies in the start files, and runs only when it is shown.
  if (`/${route.path}` === loginPage) return (await import(/* webpackMode: 'eager' */ '~/pages/login')).default
  const file = `./${pageFolder(route.path)}/index.tsx`
  const page = pages(file) as Promise<PageModule>
  if (!route.enablePullDownRefresh) return (await page).default
  const [{ default: Page }, { refreshable }] = await Promise.all([page, import('./refreshable')])
  return refreshable(Page)
}
