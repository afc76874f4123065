import { useEffect } from 'react'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { routeConfig } from '~/services/trains/routeConfig'

/** Where links from outside arrive: it hands their query to the train search. */
export default function LoginCallback() {
  useEffect(() => redirectTo({ url: pageUrl(routeConfig.routes.Index(), currentPage().query) }), [])
  return null
}
