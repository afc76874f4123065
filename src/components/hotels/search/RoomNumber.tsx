/*
 * Lets a user set the number of rooms and of adults per room on a sheet. Both are drafts in local
 * state that reach the owner together on confirming; closing the sheet reports nothing.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'

type Occupancy = Pick<HotelSearchCondition, 'RoomCount' | 'Adult'>

interface RoomNumberProps {
  value: Occupancy
  /** Called after the sheet has asked its owner to close it. */
  onConfirm: (value: Occupancy) => void
  onClose: () => void
}

/** How many rooms, and how many adults in each; drawn while it is open. */
export default function RoomNumber({ value, onConfirm, onClose }: RoomNumberProps) {
  // The props only seed the drafts: a new `value` is not taken over while the sheet stays mounted.
  const [RoomCount, setRoomCount] = useState(value.RoomCount)
  const [Adult, setAdult] = useState(value.Adult)
  function finish(): void {
    // Closing goes first, as `onConfirm` promises. The numbers are constants of this render, so
    // they still hold afterwards.
    onClose()
    onConfirm({ RoomCount, Adult })
  }
  return (
    <FloatLayout
      defaultPopup
      title="每间入住人数/房间数"
      renderFooter={
        <BottomBar>
          <Button onClick={finish}>确定</Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      <InfoItem label="房间数">
        <InputNumber label="房间数" value={RoomCount} max={5} onChange={setRoomCount} />
      </InfoItem>
      <InfoItem label="成人数">
        <InputNumber label="成人数" value={Adult} max={2} onChange={setAdult} />
      </InfoItem>
    </FloatLayout>
  )
}
