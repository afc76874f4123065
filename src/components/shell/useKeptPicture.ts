import { useEffect, useState } from 'react'
import { afterDrawing } from '~/platform/afterDrawing'
import { storage } from '~/platform/storage'
import { within } from '~/services/core/async/within'
import { sessionState } from '~/services/core/session/sessionState'

/**
 * The address of a picture that the user's company may change: empty when there is none, undefined until that is known.
 * The address of the last visit is there at once: a page that first shows another picture flickers. `ask` answers
 * undefined when the address could not be learnt.
 */
export function useKeptPicture(
  name: string,
  ask: () => Promise<string | undefined>,
): [address: string | undefined, dismiss: () => void] {
  const key = `picture/${name}/${sessionState.record?.CorpCode}`
  const [address, setAddress] = useState(() => storage.get<string>(key, ''))
  useEffect(
    () =>
      afterDrawing(async () => {
        const current = await within(5000, ask())
        if (current !== undefined) storage.keep(key, current)
        setAddress((known) => current ?? known ?? '')
      }),
    [key],
  )
  return [address, () => setAddress('')]
}
