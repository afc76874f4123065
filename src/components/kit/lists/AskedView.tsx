import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { Asked } from '~/services/core/async/Asked'
import { FailedState } from './FailedState'
import { Loading } from './Loading'

interface AskedViewProps<T> {
  asked: Pick<Asked<T>, 'value' | 'state' | 'message'> & { load(): unknown }
  /** Stands there while the record is on its way: best a `Skeleton` in its shape. */
  placeholder?: ReactNode
  /** Where more than the record has to be asked for again. */
  onRetry?: () => unknown
  /** A reload that fails leaves the record standing: for one that is read anew in the background. */
  keepsValue?: boolean
  children: (value: T) => ReactNode
}

/** Draws an `Asked`, whose owner asks for it: on its way, failed with a retry, or there. It stays during a reload. */
export const AskedView = observer(
  <T,>({ asked, placeholder = <Loading page />, onRetry = asked.load, keepsValue, children }: AskedViewProps<T>) => {
    if (asked.state === 'failed' && !(keepsValue && asked.value !== undefined))
      return <FailedState text={asked.message} onRetry={() => onRetry()} />
    return <>{asked.value === undefined ? placeholder : children(asked.value)}</>
  },
)
