import { LoginBy } from '~/services/codes/accounts'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountServices } from './account'
import { encryptRSA } from './encryptRSA'

/** A password login recognises mobile numbers and e-mail addresses by these forms alone; all else is sent as a name. */
const accountType = (name: string) => {
  if (/^(?:1[1-9]\d)+\d{8}$/.test(name)) return LoginBy.Mobile
  return /^[\w-]+@(?:\w+\.)+\w{2,3}$/.test(name) ? LoginBy.Email : 4
}

/** Asks whom a name and a password belong to. Nobody is signed in by it. */
export async function passwordLogin(name: string, password: string) {
  const asked = { Account: name, AccountType: accountType(name), OrganizaType: 'US4' } as const
  const Password = await encryptRSA(password)
  return { asked, reply: await AccountServices.Login({ ...asked, Password, IsPasswordEncrypted: false }) }
}

/**
 * Finds out whether a new password holds when the answer to its change was lost: only a login tells. A refused one stays
 * a refusal, because failed logins are counted.
 */
export const findPassword = async (name: string, password: string): Promise<Reply<null>> =>
  mapReply((await passwordLogin(name, password)).reply, () => null)
