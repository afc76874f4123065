import { storage } from '~/platform/storage'
import { onShow } from '~/platform/visibility'
import { Event } from '~/services/core/async/Event'
import { newGuid } from '~/services/core/values/Guid'

const NAME = 'refreshServiceList'

/** Tells the list of a new ticket: by an event in this view, by a mark in the storage in another. */
export function announceTicket(): void {
  storage.keep(NAME, newGuid())
  Event.emit(NAME, {})
}

/** Calls back once after each new ticket; returns the way to stop. */
export function onNewTicket(reload: () => void): () => void {
  let seen = storage.get(NAME)
  const listener = () => {
    seen = storage.get(NAME)
    reload()
  }
  Event.on(NAME, listener)
  const stopLooking = onShow(() => {
    if (storage.get(NAME) !== seen) listener()
  })
  return () => {
    Event.off(NAME, listener)
    stopLooking()
  }
}
