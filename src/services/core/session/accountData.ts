import { largeStorage } from '~/platform/largeStorage'
import { storage } from '~/platform/storage'
import { expenseTokens } from './expenseTokens'

// These keys belong to the device, or are the same for everybody.
const lasting =
  /^(QELACCOUNTNETID|QELTRACKINFO|LOGININFO|AgreePrivacy|versionInfo|.*globalData\..*|localeLang|sourceTypeID|platform|categoryskey|clockAhead|newCompany\/.*|quillop_cost_app_(air|hotel|train)?cityCacheKey)$/i

/** Drops what the next account must not find: what pages left for each other, and the expense system's tokens. */
export async function forgetAccount(): Promise<void> {
  expenseTokens.drop()
  // A database that cannot be cleared gives nothing away: every hand-off names its account.
  await largeStorage.clear().catch(() => undefined)
}

/** Drops everything that the person has left on the device, the session included. */
export async function forgetPerson(): Promise<void> {
  for (const key of storage.keys()) if (!lasting.test(key)) storage.remove(key)
  await forgetAccount()
}
