/*
 * Lists applications in a popup where a tap only marks one; the button then passes the mark to the
 * caller. Until that moment the caller's choice is untouched, so closing the popup discards the
 * mark. Rows are matched by ID, so the mark survives even if the list delivers new objects for the
 * same applications.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { noteNumber } from '~/services/applications/applications'
import type { PagedList } from '~/services/core/async/PagedList'
import { formatTime, monthAndDay } from '~/services/core/values/dates'
import type { RequestNoteSummary } from '~/services/methods/applications'
import styles from './RequestNoteSelector.module.css'

interface RequestNoteSelectorProps {
  list: PagedList<RequestNoteSummary>
  /** The application that is marked at first. */
  value?: RequestNoteSummary
  /** The marked application, if there is one. */
  onConfirm: (note: RequestNoteSummary | undefined) => void
  /**
   * Not called after a confirmation: whoever handles `onConfirm` has to close the popup too, as
   * `RequestNoteChoice.choose` does.
   */
  onClose: () => void
}

/** Chooses one of the user's approved business-trip applications. */
export function RequestNoteSelector({ list, value, onConfirm, onClose }: RequestNoteSelectorProps) {
  // The given value counts only at the first render. `RequestNotesItem` mounts the popup afresh at
  // each opening, so the mark starts from the application chosen by then.
  const [marked, setMarked] = useState(value)
  return (
    <FloatLayout
      defaultPopup
      title="请选择出差申请单"
      onClose={onClose}
      renderFooter={
        <BottomBar>
          <Button onClick={() => onConfirm(marked)}>确定</Button>
        </BottomBar>
      }
    >
      <PagedListView
        list={list}
        renderRow={(note) => (
          <BlockItem showMark={false} isSelected={note.ID === marked?.ID} onSelect={() => setMarked(note)}>
            <span className={styles.number}>{noteNumber(note)}</span>
            <span className={styles.dates}>
              {formatTime(note.StartDate, 'YYYY年MM月DD日')}-{monthAndDay(note.EndDate)}
            </span>
            <span className={styles.purpose}>{note.BusinessPurpose}</span>
          </BlockItem>
        )}
      />
    </FloatLayout>
  )
}
