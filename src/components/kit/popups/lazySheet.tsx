import { useEffect } from 'react'
import { showToast } from '~/platform/overlay'
import { Layer } from './Layer'
import { type LoadCode, useCode } from './useCode'

/** A sheet whose code is fetched when it first opens: the page is dimmed at once. Without a network it says so and closes. */
export const lazySheet = <Props extends { onClose: () => void }>(load: LoadCode<Props>) =>
  function LazySheet(props: Props) {
    const { Component, isFailed } = useCode(load)
    useEffect(() => {
      if (!isFailed) return
      showToast({ title: '网络异常，请稍后重试' })
      props.onClose()
    }, [isFailed])
    return Component ? <Component {...props} /> : <Layer onDismiss={props.onClose} onTapBeside={props.onClose} />
  }
