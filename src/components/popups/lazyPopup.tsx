/*
 * Draws a popup whose component comes from a dynamic load. Until it is there, a page with the same
 * title and way back shows the loading state, or a retry after a failure.
 */
import { type ComponentType, useEffect, useState } from 'react'
import { FailedState } from '~/components/lists/FailedState'
import { Loading } from '~/components/lists/Loading'
import { PopupPage } from './PopupPage'

interface Closable {
  onBack: () => void
}

/** A popup whose code is fetched when it first opens. Without a network the page below stays as it is. */
export function lazyPopup<Props extends Closable>(
  title: string,
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  // Shared by every use of this popup: a later opening starts with the component and skips the
  // loading page.
  let loaded: ComponentType<Props> | undefined

  return function LazyPopup(props: Props) {
    const [Popup, setPopup] = useState(() => loaded)
    const [isFailed, setFailed] = useState(false)

    function fetchPopup(): void {
      setFailed(false)
      load().then(
        (module) => {
          loaded = module.default
          // Wrapped in a function, because React would call a bare component as a state updater.
          setPopup(() => module.default)
        },
        () => setFailed(true),
      )
    }
    useEffect(() => {
      if (!loaded) fetchPopup()
    }, [])

    if (Popup) return <Popup {...props} />
    return (
      <PopupPage title={title} onBack={props.onBack}>
        {isFailed ? <FailedState onRetry={fetchPopup} /> : <Loading page />}
      </PopupPage>
    )
  }
}
