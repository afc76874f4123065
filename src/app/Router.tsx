import { type ComponentType, useEffect, useState } from 'react'
import { currentPage, onPageChange, parseAddress, redirectTo } from '~/platform/navigation'
import { loadPage } from './loadPage'
import { NotBuilt } from './NotBuilt'
import { PageFailed } from './PageFailed'
import { findRoute, firstPage } from './routes'

type Shown = { Page: ComponentType } | 'loading' | 'failed'

/** Shows the page that the address names. An address without a page opens the first one, its query kept. */
export function Router() {
  const [address, setAddress] = useState(() => location.hash)
  const [shown, setShown] = useState<Shown>('loading')

  useEffect(() => onPageChange(() => setAddress(location.hash)), [])

  useEffect(() => {
    const { path } = parseAddress(address.slice(1))
    if (path === '/') {
      redirectTo({ url: firstPage + (address.includes('?') ? address.slice(address.indexOf('?')) : '') })
      return
    }
    const route = findRoute(path)
    if (!route) return setShown('failed')
    if (route.navigationBarTitleText) document.title = route.navigationBarTitleText
    let isCurrent = true
    loadPage(route.path).then(
      (page) => isCurrent && setShown({ Page: page?.default ?? NotBuilt }),
      () => isCurrent && setShown('failed'),
    )
    return () => {
      isCurrent = false
    }
  }, [address])

  if (shown === 'loading') return null
  if (shown === 'failed') return <PageFailed isKnown={findRoute(currentPage().path) !== undefined} />
  // A new address is a new page, also when the same component draws it.
  return <shown.Page key={address} />
}
