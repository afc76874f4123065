/*
 * Guards the structure of the source tree by reading its import statements as text. A helper maps
 * each file to the files it imports; the first test holds these against an order of folders, the
 * second follows them from the starting files to learn what can run. The third looks for the names
 * of texts in the code. Offenders are gathered in lists that must be empty, so a failure names
 * them.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'
import { expect, test } from 'vitest'

/** Folders from top to bottom: each takes only from the lines above it, and those of one line not from each other. */
const subjects = `
  methods
  texts
  codes
  core
  kit
  places
  company
  policies
  account
  messages
  shell
  payments
  orders
  coupons
  invoices
  expense
  applications
  approvals
  travellers
  booking
  flights hotels trains cars tours
  afterSales`

const backendKinds = `
  values
  data
  world
  offers
  rules
  views
  seed
  methods
  server.ts commands.ts faults.ts worlds.ts visit.ts`

/** What the files of these roots import, types and `import()` too. A test may put together whatever it needs. */
function importsBelow(roots: string[]): Map<string, string[]> {
  const files = roots
    .flatMap((root) => readdirSync(root, { recursive: true, encoding: 'utf8' }).map((file) => `${root}/${file}`))
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  // "~/services/core/routes" becomes src/services/core/routes, tried with each ending. A target
  // that is not among the files read, such as one outside the roots, drops out and is not judged.
  const resolve = (file: string, named: string) => {
    const path = named.startsWith('~/') ? `src/${named.slice(2)}` : posix.join(posix.dirname(file), named)
    return [`${path}.ts`, `${path}.tsx`, `${path}/index.ts`].filter((each) => files.includes(each))
  }
  // Only names that begin with "." or "~" match, so packages are left out.
  const importsOf = (file: string) =>
    [...readFileSync(file, 'utf8').matchAll(/(?:from |import\(|import )'([.~][^']+)'/g)].flatMap(([, named = '']) =>
      resolve(file, named),
    )
  return new Map(files.map((file) => [file, importsOf(file)]))
}

test.each([
  ['services and components lie by subject', ['src/services', 'src/components'], subjects],
  ['the stand-in backend lies by kind', ['standin/backend'], backendKinds],
])('%s, and no import runs against the order', (_, roots, order) => {
  const lines = order.split('\n').map((line) => line.trim().split(' '))
  // The third part of the path: "core" for src/services/core/routes.ts, but the file's own name
  // for standin/backend/server.ts, which is why backendKinds lists such files.
  const folderOf = (file: string) => file.split('/')[2] ?? ''
  const lineOf = (file: string) => lines.findIndex((line) => line.includes(folderOf(file)))
  // A smaller line number lies higher: kit may take from core, core not from kit, and hotels not
  // from trains beside it. Files directly in the root are free to take from any line.
  const mayTake = (file: string, taken: string) =>
    lineOf(taken) < lineOf(file) || folderOf(taken) === folderOf(file) || folderOf(file).endsWith('.ts')

  const faults = [...importsBelow(roots)].flatMap(([file, imports]) =>
    lineOf(file) < 0
      ? [`${file} lies in no known folder`]
      : imports.filter((taken) => !mayTake(file, taken)).map((taken) => `${file} must not take from ${taken}`),
  )
  expect(faults).toEqual([])
})

test('what runs takes nothing that is parked, and what nobody uses is parked', () => {
  const imports = importsBelow(['src', 'standin/backend'])
  const files = [...imports.keys()].filter((file) => !/\.(fixture|d)\.ts$/.test(file))
  const isParked = (file: string) => file.startsWith('src/parked/')
  // The router finds a page by its name.
  const isStart = (file: string) =>
    /^(src\/app|standin)\//.test(file) || /^src\/(?!parked|services|components).*\/index\.tsx$/.test(file)
  // The set grows while it is read.
  const running = new Set(files.filter(isStart))
  // Files added here are visited in turn, and one that is already held is not added again, so
  // circular imports come to an end.
  for (const file of running) for (const taken of imports.get(file) ?? []) running.add(taken)
  // The gallery draws the whole kit.
  const mayWait = (file: string) => isParked(file) || file.startsWith('src/components/kit/')

  expect([...running].filter(isParked)).toEqual([])
  expect(files.filter((file) => !running.has(file) && !mayWait(file))).toEqual([])
})

test('every text outside the parked packs is shown somewhere', () => {
  const folder = 'src/services/texts/'
  // The text packs are left out, or each definition would count as its own use.
  const running = [...importsBelow(['src']).keys()].filter((file) => !/^src\/(parked|services\/texts)\//.test(file))
  const code = running.map((file) => readFileSync(file, 'utf8')).join()
  const names = readdirSync(folder).flatMap((file) =>
    [...readFileSync(folder + file, 'utf8').matchAll(/^ {2}(\w+):/gm)].map(([, name = '']) => name),
  )
  expect(names.filter((name) => !new RegExp(`\\b${name}\\b`).test(code))).toEqual([])
})
