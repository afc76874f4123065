/*
 * A form row shows what the booked extras cost and opens a lazily loaded page to choose them.
 * BookedExtras lives as long as the row: it reads the travellers from the booking and writes the
 * confirmed lines back, from which the row takes its price.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { showNotice } from '~/platform/dialog'
import { BookedExtras, type ExtrasBooking } from './BookedExtras'

const Additional = lazyPopup('附加服务', () => import('./Additional'))

interface AdditionalItemProps {
  isEditing?: boolean
  store: ExtrasBooking
}

/**
 * The row of a booking form that opens the extras of its flights. It writes them into the booking, and drops them by
 * itself when the travellers change.
 */
export const AdditionalItem = observer(({ isEditing = true, store }: AdditionalItemProps) => {
  const [extras] = useState(() => new BookedExtras(store))
  const [isOpen, setOpen] = useState(false)
  // The function that follow returns becomes the effect's cleanup, so the watching ends when the
  // row unmounts.
  useEffect(() => extras.follow(), [extras])

  function show(): void {
    // Extras are asked for by traveller, so without one the page would have no cards.
    if (extras.travellers.length > 0) setOpen(true)
    else void showNotice('请至少添加一名旅客')
  }

  return (
    <>
      <InfoItem
        label="附加服务"
        placeholder="请选择"
        value={store.entries.serviceItems.length > 0 ? `¥${extras.amount}` : ''}
        isEditing={isEditing}
        onClick={show}
      />
      {isOpen && (
        <Additional
          flights={store.flightList}
          travellers={extras.travellers}
          earlier={extras.services}
          onBack={() => setOpen(false)}
          onConfirm={(services) => {
            setOpen(false)
            extras.confirm(services)
          }}
        />
      )}
    </>
  )
})
