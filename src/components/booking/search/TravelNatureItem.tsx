import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { TravelNatureItemStore, type TravelNatureOption } from './TravelNatureItemStore'

type Report = (isPrivate: boolean, options: TravelNatureOption[]) => void

interface TravelNatureItemProps {
  /** The choice with the words and rules of a product; without it the common ones. */
  store?: TravelNatureItemStore
  /** What the choice begins with, once. Without rights there are no options, and nothing is drawn. */
  init?: Report
  onChange?: Report
}

/** The upper edge of a search form: is the trip on business or private? */
export const TravelNatureItem = observer(({ store: given, init, onChange }: TravelNatureItemProps) => {
  const [store] = useState(() => given ?? new TravelNatureItemStore(['因公出行', '因私出行']))
  useEffect(() => init?.(store.isPrivate, store.options), [store])
  return (
    <ButtonBar
      tabs={store.options.map(({ label }) => ({ title: label }))}
      activeTab={store.options.findIndex(({ checked }) => checked)}
      onTabClick={(index) => {
        if (!store.options[index]?.checked && store.switch()) onChange?.(store.isPrivate, store.options)
      }}
    />
  )
})
