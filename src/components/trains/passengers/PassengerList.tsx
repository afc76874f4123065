/*
 * Lists the booker's travellers with tick boxes and returns the choice to the caller.
 * `TrainPassengerChoice` holds the rows and the ticks, while this component keeps only what
 * concerns the view: whether the form for a new person is open and which row to bring into sight.
 * A new person is found by comparing the list before and after a reload. Nothing reaches the
 * caller before the confirm button is pressed.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import pickerStyles from '~/components/kit/pickers/ListPicker.module.css'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { showToast } from '~/platform/overlay'
import { onShow } from '~/platform/visibility'
import type { PassengerRecord } from '~/services/methods/company'
import { proofName } from '~/services/trains/passengers/certificates'
import PassengerEdit from './PassengerEdit'
import styles from './passengers.module.css'
import { TrainPassengerChoice, warningsOf } from './TrainPassengerChoice'

function Passenger({ passenger }: { passenger: PassengerRecord }) {
  // Only the first document is shown. A traveller without documents has just a name and the
  // warnings.
  const proof = passenger.Credentials?.[0]
  return (
    <div className={styles.facts}>
      <p className={styles.name}>{passenger.FullName}</p>
      {proof && (
        <p className={styles.proof}>
          {proofName(proof.ProofType)} {proof.Number}
        </p>
      )}
      <p className={styles.warning}>{warningsOf(passenger).join(' ')}</p>
    </div>
  )
}

interface PassengerListProps {
  /** The codes of those who stand ticked at first. */
  selectPassengers: readonly string[]
  onBack: () => void
  /** Those who are ticked, and the codes of those who no longer are. */
  onClick: (records: PassengerRecord[], unticked: string[]) => void
}

/** Chooses outside travellers for a train from the booker's own list, which grows here. */
export default observer(function PassengerList({ selectPassengers, onBack, onClick }: PassengerListProps) {
  // The ticks given at first are read once, on mount. Later changes to the prop don't reach the
  // choice.
  const [choice] = useState(() => new TrainPassengerChoice(selectPassengers))
  const [isAdding, setAdding] = useState(false)
  // An object and not a bare number: a new one counts as a change of state even if the index is
  // the same as last time.
  const [reveal, setReveal] = useState<{ index: number }>()
  // Loads at once and again whenever the page is shown. The function that `onShow` returns serves
  // as the cleanup, without which the listener would outlive the page.
  useEffect(() => {
    void choice.handleRefresh()
    return onShow(choice.handleRefresh)
  }, [choice])
  const { passengers, checked } = choice

  // An empty choice is refused only if nobody was unticked either. Removing the last traveller is
  // a valid result: with no one ticked and one code in `unticked`, `onClick` receives an empty
  // list and that code.
  function handleComfirm(): void {
    if (choice.selectPassengers.length + choice.unticked.length === 0) showToast({ title: '请选择旅客' })
    else onClick(choice.selectPassengers, choice.unticked)
  }

  // Runs after a save and also after leaving in doubt, since the person may exist in both cases.
  async function showAdded(): Promise<void> {
    // The codes must be noted before the reload replaces the rows; taken afterwards they would
    // include the new person.
    const known = passengers.rows.map(({ PersonCode }) => PersonCode)
    setAdding(false)
    await choice.handleRefresh()
    // With known codes A and B and reloaded rows C, A, B the index is 0. If no unknown code turns
    // up, the result is -1 and the list stays where it is.
    const index = passengers.rows.findIndex(({ PersonCode }) => !known.includes(PersonCode))
    if (index >= 0) setReveal({ index })
  }

  return (
    <PopupPage
      title="选择旅客"
      onBack={onBack}
      rightContent={<IconButton icon="add-person" label="添加乘客" size={24} onClick={() => setAdding(true)} />}
      className={pickerStyles.list}
      footer={
        <BottomBar>
          <Button onClick={handleComfirm}>确定</Button>
        </BottomBar>
      }
    >
      <AskedListView
        list={passengers}
        reveal={reveal}
        renderEmpty={<NoData text="暂无常用旅客，请点击右上角添加" />}
        renderRow={(passenger) => (
          <CheckItem
            wide
            transparent
            checked={checked.includes(passenger.PersonCode)}
            onChange={() => choice.toggle(passenger)}
          >
            <Passenger passenger={passenger} />
          </CheckItem>
        )}
      />
      {isAdding && (
        <PassengerEdit onBack={(isInDoubt) => (isInDoubt ? showAdded() : setAdding(false))} save={showAdded} />
      )}
    </PopupPage>
  )
})
