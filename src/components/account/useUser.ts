import { createContext, useContext, useEffect, useState } from 'react'
import { onShow } from '~/platform/visibility'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'

/** Whom `HOC` has let in. */
export const SignedIn = createContext<AccountRecord | undefined>(undefined)

/**
 * The signed-in user of a page in `HOC`, read anew when the page is shown again: pages opened above it may have changed
 * the record.
 */
export function useUser(): AccountRecord {
  const [user, setUser] = useState(useContext(SignedIn))
  useEffect(() => onShow(() => setUser((known) => AccountInfo.getUserInfo() ?? known)), [])
  if (!user) throw new Error('Only a page in HOC has a user')
  return user
}
