import { useEffect, useState } from 'react'
import { onShow } from '~/platform/visibility'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'

/** The signed-in user of a page in `HOC`, read anew when the page is shown again: those above it may have changed him. */
export function useUser(): AccountRecord {
  const [user, setUser] = useState(() => AccountInfo.getUserInfo() as AccountRecord)
  useEffect(() => onShow(() => setUser((known) => AccountInfo.getUserInfo() ?? known)), [])
  return user
}
