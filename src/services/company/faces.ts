import { settings } from '~/platform/settings'
import type { AccountRecord } from '~/services/methods/account'
import { EmployeeInfo } from './company'

const join = (host: string, path: string) => `${host.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`

/** The picture of somebody, by its path; without one a plain head. */
export const faceUrl = (path?: string): string => `${join(settings.faceImageHost, path || 'face.png')}!80`

export const ownFace = ({ MyInfo }: AccountRecord): string => MyInfo.UserImage || MyInfo.Result.UserImage || faceUrl()

/** The picture of a user of the expense system. */
export const buildAvatarUrl = (userCode = 'default'): string =>
  `${join(settings.avatarUrl, encodeURIComponent(userCode))}!/both/200x200`

const known = new Map<string, Promise<string | undefined>>()
let waiting: string[] = []
let answer: Promise<Map<string, string>> | undefined

async function ask(): Promise<Map<string, string>> {
  // Accounts whose pictures are drawn at the same time are asked for in one request.
  await Promise.resolve()
  const accounts = waiting
  waiting = []
  answer = undefined
  const reply = await EmployeeInfo.getUserFace({ Accounts: accounts })
  const faces = reply.ok ? (reply.value.UserFaces ?? []) : []
  return new Map(faces.map(({ Account, Path }) => [Account, Path]))
}

/** Where the picture of a user lies, asked once for each page; nothing for a user without one. */
export function facePath(account: string): Promise<string | undefined> {
  const path = known.get(account)
  if (path) return path
  waiting.push(account)
  answer ??= ask()
  const asked = answer.then((faces) => faces.get(account))
  known.set(account, asked)
  return asked
}
