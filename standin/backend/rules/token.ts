import { createHmac } from 'node:crypto'
import { HOUR, MINUTE, SECOND } from '../values/clock'
import type { Person, World } from '../world/World'

const LIFE = 2 * HOUR

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')
// A fixed secret: who is signed in stays so when the stand-in restarts.
const sign = (text: string) => createHmac('sha256', 'stand-in').update(text).digest('base64url')

/** A JWT with `exp`, as the client reads it. */
export function makeToken(world: World, person: Person): string {
  const issued = Math.floor(world.now / SECOND)
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ sub: person.userCode, iat: issued, exp: issued + LIFE / SECOND })}`
  return `${text}.${sign(text)}`
}

/** Whom a token names: nobody when it is forged or has run out. */
export function readToken(world: World, token: string): { person: Person; isOld: boolean } | undefined {
  const [head, body = '', signature] = token.split('.')
  if (signature !== sign(`${head}.${body}`)) return undefined
  const { sub, iat, exp } = JSON.parse(Buffer.from(body, 'base64url').toString()) as Record<'iat' | 'exp', number> & {
    sub: string
  }
  const person = world.persons.get(sub)
  if (!person || person.isCancelled || exp * SECOND < world.now) return undefined
  return { person, isOld: iat * SECOND < world.now - 20 * MINUTE }
}

/** What the backend gives for an upload, and the picture store expects with it. */
export const uploadSignature = (bucket: string, date: string, policy: string): string =>
  sign(`${bucket}&${date}&${policy}`)
