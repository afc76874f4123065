/*
 * Turns the page's popup value into the one picker or sheet that is open, or into nothing. What is
 * chosen goes back through the page or straight into the store's filter, and closing goes through
 * the page's hide, so no state is kept here.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { CarAddress } from '~/components/cars/search/CarAddress'
import { Button } from '~/components/kit/buttons/Button'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { EmployeePicker } from '~/components/travellers/employees/EmployeePicker'
import { sessionState } from '~/services/core/session/sessionState'
import type { CarIndex } from './CarIndex'
import { defaultPosition } from './CarStore'
import styles from './popups.module.css'

/**
 * Created once at module level: inside the component, each render would make a new component type
 * and React would mount the popup afresh.
 */
const CarPolicy = lazyPopup('用车详情', () => import('./CarPolicy'))

/** A sheet whose choices count at once: its button only closes it. */
const Sheet = ({ title, onClose, children }: { title: string; onClose: () => void; children: ReactNode }) => (
  <FloatLayout
    defaultPopup
    title={title}
    onClose={onClose}
    renderFooter={
      <BottomBar>
        <Button onClick={onClose}>确定</Button>
      </BottomBar>
    }
  >
    {children}
  </FloatLayout>
)

/** The popup that is open over the car home page. */
export const Popups = observer(function Popups({ page }: { page: CarIndex }) {
  // The popups call hide detached from the page, so it must not depend on how it is called.
  const { popup, store, hide } = page
  const { departure, arrival, locationCity, requestNote } = store.filter
  switch (popup) {
    case 'departure':
    case 'arrival':
      // One picker serves both ends, and popup tells onAddressBack which end was chosen. The
      // coordinates are those of the departure for the arrival too, or the fixed default while
      // there is no departure.
      return (
        <CarAddress
          flag={popup === 'departure' ? 0 : 1}
          latitude={(departure ?? defaultPosition).latitude}
          longitude={(departure ?? defaultPosition).longitude}
          citys={{ d: departure?.city ?? '', a: arrival?.city ?? '' }}
          locationCity={locationCity}
          onBack={hide}
          onClick={(place, city) => page.onAddressBack(popup, place, city)}
        />
      )
    case 'staff':
      return <EmployeePicker staffData={[]} onBack={hide} onChange={page.chooseStaff} />
    case 'policy':
      return <CarPolicy policys={sessionState.record?.PolicyDetail?.PolicyContent} onBack={hide} />
    case 'payWay':
      // Comparing by identity works because store.payWay is looked up by name in the same payWays
      // list. If the chosen name is missing from the list, for instance after an application
      // changes it, the first chip is marked instead.
      return (
        <Sheet title="支付方式" onClose={hide}>
          <p className={styles.ask}>请选择您的默认支付方式</p>
          <Chips className={styles.ways}>
            {store.payWays.map((payWay) => (
              <Chip key={payWay.name} isChosen={payWay === store.payWay} onClick={() => store.change({ payWay })}>
                {payWay.name}
              </Chip>
            ))}
          </Chips>
        </Sheet>
      )
    case 'application':
      // An application without a number has an empty pnr, and the title then falls back to the
      // prompt. Until the list has a value the sheet has no rows.
      return (
        <Sheet title={requestNote?.pnr || '请选择出差申请单'} onClose={hide}>
          {page.requestNoteList.value?.map((note) => (
            <CheckItem
              key={note.ID}
              position="right"
              checked={page.isApplication(note.ID)}
              onChange={() => page.chooseApplication(note)}
            >
              <b>{note.RNNr}</b>
              <p className={styles.note}>{note.DateFormat}</p>
            </CheckItem>
          ))}
        </Sheet>
      )
    default:
      return null
  }
})
