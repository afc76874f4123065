import { lookFor } from '~/services/core/async/lookFor'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { typeOf } from '~/services/travellers/tripCertificate'
import { type DocumentDraft, type EditedTraveller, type FilledDraft, readDocument } from './EditedTraveller'

export type Typed = [draft: FilledDraft, document: DocumentDraft]

interface Saving<Stored, Saved> {
  /** The record with which the form began. */
  known: Stored
  read: () => Promise<Reply<Stored>>
  /** A record as the form shows it. */
  formOf: (record: Stored) => Pick<EditedTraveller<unknown>, 'draft' | 'certificates'>
  write: (now: Stored, ...typed: Typed) => Promise<Reply<unknown>>
  /** The traveller's record as it was saved. */
  savedOf: (now: Stored, ...typed: Typed) => Saved
}

/**
 * Joins what was typed with the record as it is now. A field that the user has not changed keeps its present value, if
 * it has one.
 */
function rebased<Fields extends object>(typed: Fields, known?: Partial<Fields>, now?: Partial<Fields>): Fields {
  const kept = Object.entries(now ?? {}).filter(
    ([name, value]) => (value ?? '') !== '' && typed[name as keyof Fields] === known?.[name as keyof Fields],
  )
  return { ...typed, ...Object.fromEntries(kept) }
}

const isEqual = <Fields extends object>(typed: Fields, now?: Partial<Fields>): boolean =>
  Object.entries(typed).every(([name, value]) => now?.[name as keyof Fields] === value)

/**
 * Saves what the user has changed about a person. The backend takes only whole records, and others write them, too: so
 * the record is read again, and the changes are made to that. When the answer is lost, reading it once more tells
 * whether they have arrived.
 */
export async function saveEdited<Stored, Saved>(
  [draft, document]: Typed,
  { known, read, formOf, write, savedOf }: Saving<Stored, Saved>,
): Promise<Reply<Saved>> {
  const contentOf = (record: Stored) => {
    const { draft, certificates } = formOf(record)
    const own = certificates.find((certificate) => typeOf(certificate) === document.type)
    return { draft, document: own && { ...readDocument(own), typeName: document.typeName } }
  }
  const begun = contentOf(known)
  const merged = (record: Stored): Typed => {
    const now = contentOf(record)
    return [rebased(draft, begun.draft, now.draft), rebased(document, begun.document, now.document)]
  }

  const tappedAt = Date.now()
  const before = await read()
  if (!before.ok) return before
  const reply = await write(before.value, ...merged(before.value))
  if (reply.ok) return mapReply(reply, () => savedOf(before.value, ...merged(before.value)))
  if (reply.failure !== 'unreachable') return reply
  return lookFor(
    async () =>
      mapReply(await read(), (after) => {
        const wanted = merged(after)
        const now = contentOf(after)
        const isSaved = isEqual(wanted[0], now.draft) && isEqual(wanted[1], now.document)
        return isSaved ? savedOf(after, ...wanted) : undefined
      }),
    tappedAt,
  )
}
