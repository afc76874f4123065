/*
 * Checks which kinds of trip each set of rights offers, which is ticked, and what switching
 * changes.
 */
import { expect, test } from 'vitest'
import { person, signedIn } from '~tests/session'
import { TravelNatureItemStore } from './TravelNatureItemStore'

test.each([
  [['BookingPermission_Public', 'BookingPermission_Private'], false, '[因公] 因私', '因公 [因私]'],
  [['BookingPermission_PublicBingTrip'], false, '[因公]', '[因公]'],
  [['BookingPermission_Private'], true, '[因私]', '[因私]'],
  [[], false, '', ''],
])('%j', (rights, isPrivate, offered, switched) => {
  // Must come before the store, whose constructor reads the rights.
  signedIn(person({ rights }))
  const store = new TravelNatureItemStore()
  const shown = () => store.options.map(({ label, checked }) => (checked ? `[${label}]` : label)).join(' ')
  expect([store.isPrivate, shown()]).toEqual([isPrivate, offered])
  // switch() runs before shown(), and returns true only if the texts differ.
  expect([store.switch(), shown()]).toEqual([offered !== switched, switched])
})
