/*
 * Answers a request with the matching airlines as a JSON array of records under the short keys
 * `c`, `n`, `sn` and `ne`; if nothing matches, the array is empty.
 */
import { table } from '../backend/tables'
import { type Handler, send } from '../files'

/** Airlines whose code or name holds the keyword. */
export const suggestions: Handler = (request, response) => {
  const { searchParams } = new URL(request.url ?? '/', 'http://suggestions')
  // A missing keyword becomes an empty string, which every text includes, so the whole table is
  // sent.
  const keyword = (searchParams.get('keywords') ?? '').toLowerCase()
  const airlines = table('airlines')
    .filter(({ code, name, name_en }) => `${code} ${name} ${name_en}`.toLowerCase().includes(keyword))
    .map(({ code, name, short_name, name_en }) => ({ c: code, n: name, sn: short_name, ne: name_en }))
  send(response, 'application/json', JSON.stringify(airlines))
}
