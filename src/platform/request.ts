export interface RequestOptions {
  url: string
  method?: 'GET' | 'POST'
  headers?: Record<string, string>
  /** A record is sent as form fields. */
  body?: string | Record<string, string> | FormData | Blob
  /** Milliseconds until a silent server counts as out of reach. */
  timeout?: number
}

export interface HttpAnswer {
  status: number
  /** Status 200 to 299. */
  ok: boolean
  header(name: string): string | null
  text: string
}

/** Answers with whatever the server said, whatever its status; nothing when it was not reached or fell silent. */
export async function request({
  url,
  method = 'POST',
  headers,
  body,
  timeout = 60_000,
}: RequestOptions): Promise<HttpAnswer | undefined> {
  const patience = new AbortController()
  const timer = setTimeout(() => patience.abort(), timeout)
  try {
    const isForm = typeof body === 'object' && !(body instanceof FormData) && !(body instanceof Blob)
    const answer = await fetch(url, {
      method,
      headers,
      body: isForm ? new URLSearchParams(body) : body,
      signal: patience.signal,
    })
    const text = await answer.text()
    return { status: answer.status, ok: answer.ok, header: (name) => answer.headers.get(name), text }
  } catch {
    return undefined
  } finally {
    clearTimeout(timer)
  }
}

/** JSON or nothing; never throws. */
export function parseJson<T>(text: string): T | undefined {
  try {
    return JSON.parse(text) as T
  } catch {
    return undefined
  }
}

/** Takes the null entries out of every list of what others have written. */
export function dropNullEntries<T>(record: T): T {
  if (typeof record !== 'object' || record === null) return record
  if (Array.isArray(record)) while (record.includes(null)) record.splice(record.indexOf(null), 1)
  for (const key in record) dropNullEntries(record[key])
  return record
}
