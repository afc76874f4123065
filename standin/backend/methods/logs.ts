/*
 * Takes the log entries of three methods into world.logs and notes in world.suspicions any that
 * hold sensitive text.
 */
import type { World } from '../world/World'
import { answerAnybody } from './answer'

const KEPT = 300

/** Logs are kept for tests. A document number or a password in one is a client's fault. */
function keep(world: World, method: string, entry: unknown): void {
  world.logs.push({ method, entry })
  // Only the oldest entry goes, while its suspicion stays.
  if (world.logs.length > KEPT) world.logs.shift()
  const text = JSON.stringify(entry)
  // Matches 17 digits and a digit or X standing alone, so longer runs of digits are passed over.
  const leak = /(?<![\dA-Za-z])\d{17}[\dX](?![\dA-Za-z])/.exec(text) ?? /Demo1234/.exec(text)
  if (leak) world.suspicions.push(`${method}: "${leak[0]}" stands in a log unmasked`)
}

answerAnybody('QelApi.Tundral.WriteLog', (entry, { world, ok }) => {
  keep(world, 'WriteLog', entry)
  return ok(null)
})
answerAnybody('QelApi.Knowledge.OperationLog.LogAdd', (entry, { world, ok }) => {
  keep(world, 'LogAdd', entry)
  return ok(null)
})
answerAnybody('Base.QuillopComLogs', (entry, { world, ok }) => {
  keep(world, 'QuillopComLogs', entry)
  return ok(null)
})
