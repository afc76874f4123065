import { reachedDepartments } from '~/services/core/session/permissions'
import type { AccountRecord } from '~/services/methods/account'

/** The departments whose orders the user may see, as the company's order pages take them: "D1,D12,". */
export const depPowerCode = (record: AccountRecord): string =>
  reachedDepartments(record, 'Order')
    .map((code) => `${code},`)
    .join('')
