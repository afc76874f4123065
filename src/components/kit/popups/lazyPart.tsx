import type { ReactNode } from 'react'
import { FailedState } from '~/components/kit/lists/FailedState'
import { type LoadCode, useCode } from './useCode'

/** A part of a page that few users need: its code is fetched when it is first drawn, and can be asked for again. */
export const lazyPart = <Props extends object>(load: LoadCode<Props>, placeholder: ReactNode = null) =>
  function LazyPart(props: Props) {
    const { Component, isFailed, retry } = useCode(load)
    if (Component) return <Component {...props} />
    return isFailed ? <FailedState onRetry={retry} /> : placeholder
  }
