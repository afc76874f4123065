import { storage } from '~/platform/storage'

const AHEAD = 'clockAhead'
/** Less may be the network's doing, and matters to no token. */
const SLACK = 60_000

const ahead = () => storage.get<number>(AHEAD, 0) ?? 0

/**
 * Keeps by how much the phone's clock is ahead of the backend's, whose every answer says its `Date`. Where it is behind
 * nothing is corrected: the backend refuses by itself what has run out.
 */
export function noteBackendTime(date: string | null | undefined): void {
  const found = Math.max(0, Date.now() - Date.parse(date ?? ''))
  if (Math.abs(found - ahead()) > SLACK) storage.keep(AHEAD, found)
}

/** The time by which a token runs out. */
export const backendTime = (): number => Date.now() - ahead()
