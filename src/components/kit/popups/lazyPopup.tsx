import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { PopupPage } from './PopupPage'
import { type LoadCode, useCode } from './useCode'

interface Closable {
  title?: string
  onBack: () => void
}

/** A popup as large as the screen whose code is fetched when it first opens. Without a network the page below stays. */
export const lazyPopup = <Props extends Closable>(title: string, load: LoadCode<Props>) =>
  function LazyPopup(props: Props) {
    const { Component, isFailed, retry } = useCode(load)
    if (Component) return <Component {...props} />
    return (
      <PopupPage title={props.title ?? title} onBack={props.onBack}>
        {isFailed ? <FailedState onRetry={retry} /> : <Loading page />}
      </PopupPage>
    )
  }
