import { type ComponentType, useEffect, useState } from 'react'

export type LoadCode<Props> = () => Promise<{ default: ComponentType<Props> }>

const loaded = new WeakMap<object, unknown>()

/** A component whose code is fetched when it is first needed. Unlike `lazy`, a failure breaks no page and can be retried. */
export function useCode<Props>(load: LoadCode<Props>) {
  const [Component, setComponent] = useState(() => loaded.get(load) as ComponentType<Props> | undefined)
  const [isFailed, setFailed] = useState(false)

  useEffect(() => {
    if (Component || isFailed) return
    load().then(
      (module) => {
        loaded.set(load, module.default)
        setComponent(() => module.default)
      },
      () => setFailed(true),
    )
  }, [isFailed])

  return { Component, isFailed, retry: () => setFailed(false) }
}
