import { useState } from 'react'
import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { showToast } from '~/platform/overlay'
import { afterTap, type OfferedLine, preselected, type Request, wordOf } from './passengerRules'
import styles from './Rebook.module.css'

interface OrderPassengerProps<T> extends Request {
  passengers: readonly T[]
  nextText?: string
  /** Called by the back key and "取消". */
  onCancel: () => void
  /** Called with those chosen, at least one, in the order of the list. The owner closes the picker. */
  onConfirm: (chosen: T[]) => void
}

const say = (title: string) => showToast({ title, duration: 3000 })

/** For whom a ticket is changed, given back or kept. */
export function OrderPassenger<T extends OfferedLine>(props: OrderPassengerProps<T>) {
  const { sta, nextText = '下一步', onCancel, onConfirm } = props
  // The list stays as it was when it opened: the order may be read anew meanwhile.
  const [passengers] = useState(props.passengers)
  const [chosen, setChosen] = useState(() => preselected(passengers, props))

  function tap(line: T): void {
    const next = afterTap(line, chosen, props)
    if (typeof next === 'string') say(next)
    else setChosen(next)
  }

  const confirm = () =>
    chosen.length > 0 ? onConfirm(passengers.filter((line) => chosen.includes(line))) : say('请先选择旅客')

  return (
    <PopupPage
      title={`选择${wordOf(sta)}旅客`}
      onBack={onCancel}
      footer={
        <Toolbar
          buttonList={[
            { text: '取消', onClick: onCancel },
            { text: nextText, primary: true, onClick: confirm },
          ]}
        />
      }
    >
      <Cards>
        <Card rows>
          {passengers.map((line, place) => (
            <CheckItem key={place} transparent checked={chosen.includes(line)} onChange={() => tap(line)}>
              <strong>{line.PassengerName}</strong>
              {line.TicketNrDisplay && <p className={styles.caption}>票号: {line.TicketNrDisplay}</p>}
            </CheckItem>
          ))}
        </Card>
      </Cards>
    </PopupPage>
  )
}
