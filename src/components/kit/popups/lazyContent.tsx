import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { useDrawn } from '~/components/kit/useDrawn'
import { type LoadCode, useCode } from './useCode'

/** Content of a sheet that takes longer than a frame to fetch or to draw: the sheet itself stands there before. */
export const lazyContent = <Props extends object>(load: LoadCode<Props>) =>
  function LazyContent(props: Props) {
    const { Component, isFailed, retry } = useCode(load)
    if (!useDrawn()) return null
    if (Component) return <Component {...props} />
    return isFailed ? <FailedState onRetry={retry} /> : <Loading />
  }
