/*
 * Lets the user tick travellers in the account's list, search it, and add or correct people in a
 * form on top. `PassengerChoice` holds the list, the search and the ticks; the component keeps
 * only the state of the screen. A saved person passes through `take`, which tells the owner,
 * reloads the list and brings a new entry into view. The ticks reach the owner only through the
 * footer button.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import pickerStyles from '~/components/kit/pickers/ListPicker.module.css'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { PassengerChoice } from './PassengerChoice'
import PassengerEdit from './PassengerEdit'
import type { TravellersTrip, TravellingPassenger } from './records'
import { TravellerFacts } from './TravellerFacts'

interface PassengerListProps {
  /** The travellers who are on the card of the booking already. */
  passengers: readonly TravellingPassenger[]
  trip: TravellersTrip
  onBack: () => void
  /** Called when somebody was corrected, whether they are chosen or not. */
  onEdit: (passenger: TravellingPassenger) => void
  onConfirm: (passengers: TravellingPassenger[]) => void
}

/** Chooses outside travellers from the account's own list, which grows and is corrected here. */
export default observer(function PassengerList({ passengers, trip, onBack, onEdit, onConfirm }: PassengerListProps) {
  const [choice] = useState(() => new PassengerChoice(passengers, trip))
  // `'new'` opens an empty form, a traveller opens their own, and undefined means that no form is
  // open.
  const [edited, setEdited] = useState<TravellingPassenger | 'new'>()
  // An object rather than a bare number, so that revealing the same index twice is still a change.
  const [reveal, setReveal] = useState<{ index: number }>()
  // The key of the search box: a new number mounts a fresh one, as clearing the model's search
  // does not go through the box.
  const [searches, setSearches] = useState(0)
  // `void` drops the promise, because an effect may return nothing but a clean-up function.
  useEffect(() => void choice.load(), [choice])
  const { list, shown, checked, proofTypes } = choice
  // The types read with this list replace those in `trip`, for the rows and the form alike.
  const known = { ...trip, proofTypes }

  async function take(saved: TravellingPassenger): Promise<void> {
    setEdited(undefined)
    // Told at once, so a correction stays on the card even if the user goes back without
    // confirming.
    onEdit(saved)
    // The search must not hide whom the user has just saved.
    if (!choice.isFound(saved)) {
      choice.onSearch('')
      setSearches(searches + 1)
    }
    // The index below can be found only after the reload, which brings a new person into the rows.
    await choice.refresh(saved)
    // Somebody new stands last in a list that may be long.
    const index = choice.shown.findIndex(({ PersonCode }) => PersonCode === saved.PersonCode)
    // `edited` still has the value of the render that made this function, although `setEdited` was
    // called above. An index of -1, as when the person is not in the rows, reveals nothing.
    if (edited === 'new' && index >= 0) setReveal({ index })
  }

  return (
    <PopupPage
      title="选择乘机人"
      onBack={onBack}
      rightContent={<IconButton icon="add-person" label="新增乘机人" size={24} onClick={() => setEdited('new')} />}
      head={
        <div className={pickerStyles.head}>
          <SearchItem key={searches} placeholder="请输入关键字进行搜索" onInput={choice.onSearch} />
        </div>
      }
      className={pickerStyles.list}
      footer={
        <BottomBar start={`已选：${checked.length}`}>
          <Button onClick={() => onConfirm(choice.selection)}>确定</Button>
        </BottomBar>
      }
    >
      <AskedListView
        list={list}
        data={shown}
        reveal={reveal}
        renderEmpty={<NoData text={choice.keyWords ? '查询不到数据' : undefined} />}
        renderRow={(passenger) => (
          <CheckItem
            wide
            checked={checked.includes(passenger.PersonCode)}
            actions={
              <IconButton icon="edit" label={`编辑${passenger.FullName}`} onClick={() => setEdited(passenger)} />
            }
            onChange={() => choice.toggle(passenger)}
          >
            <TravellerFacts traveller={passenger} trip={known} isNumberShown />
          </CheckItem>
        )}
      />
      {edited && (
        <PassengerEdit
          passenger={edited === 'new' ? undefined : edited}
          trip={known}
          onBack={(isInDoubt) => {
            setEdited(undefined)
            // The person may have been added despite the lost answer, so the list is read again;
            // this ticks nobody.
            if (isInDoubt) void choice.load()
          }}
          onConfirm={take}
        />
      )}
    </PopupPage>
  )
})
