import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import type { JourneyType } from '~/services/applications/bookingTripByDefault'
import { ItineraryDetails } from './ItineraryDetails'
import type { RequestNoteChoice } from './RequestNoteChoice'
import { RequestNoteSelector } from './RequestNoteSelector'

interface RequestNotesItemProps {
  /** The search page keeps the choice, and asks it before it searches. */
  choice: RequestNoteChoice
  /** What the page books. */
  type: JourneyType
}

/**
 * The row of a search page for users who travel only under an application: they choose it and book one of its journeys.
 */
export const RequestNotesItem = observer(function RequestNotesItem({ choice, type }: RequestNotesItemProps) {
  const { list, chosen, awaited, detail } = choice
  useEffect(() => {
    if (list.state === 'idle') void list.reload()
  }, [list])
  return (
    <>
      <Card rows>
        <InfoItem
          label="出差申请单"
          isEditing
          placeholder="请选择您的出差申请单"
          value={chosen && `已选择 ${choice.number}`}
          onClick={choice.open}
        />
      </Card>
      {(detail || awaited) && (
        <Card title="请选择您需要预订的出差人及行程">
          {detail && (
            <ItineraryDetails key={detail.ID} detail={detail} type={type} isReserved navigateType="redirectTo" />
          )}
          {awaited?.message && <FailedState text={awaited.message} onRetry={() => void choice.choose(awaited.note)} />}
          {awaited && !awaited.message && <Skeleton rows={2} avatar={false} />}
        </Card>
      )}
      {choice.isOpen && (
        <RequestNoteSelector list={list} value={chosen} onConfirm={choice.choose} onClose={choice.close} />
      )}
    </>
  )
})
