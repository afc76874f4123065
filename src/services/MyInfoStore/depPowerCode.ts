import type { AccountRecord } from '~/services/methods/account'
import { reachedDepartments } from '~/services/permissions'

/** The departments whose orders the user may see, as the company's order pages take them: "D1,D12,". */
export const depPowerCode = (record: AccountRecord): string =>
  reachedDepartments(record, 'Order')
    .map((code) => `${code},`)
    .join('')
