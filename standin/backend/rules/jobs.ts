import { hashCode } from '../values/hash'
import type { SearchJob, World } from '../world/World'

/** Begins a search that its client asks for again and again until it is finished. */
export function startJob(world: World, question: object): string {
  const id = `J${hashCode(15, 'job', world.next('job'))}`
  world.jobs.set(id, { question, made: world.now, polls: 0 })
  return id
}

/** A search is forgotten after half an hour. */
export function findJob<Question>(
  world: World,
  id: string | null | undefined,
): (SearchJob & { question: Question }) | undefined {
  const job = world.jobs.get(id ?? '')
  return job && world.now - job.made < 30 * 60_000 ? (job as SearchJob & { question: Question }) : undefined
}

/** How often the same question was asked in the last minutes: some answers are complete only the second time. */
export function timesAsked(world: World, question: string): number {
  const job = findJob(world, question) ?? { question, made: world.now, polls: 0 }
  job.polls += 1
  world.jobs.set(question, job)
  return job.polls
}
