/*
 * Runs `checkUpdate` against a stubbed backend and a stubbed `prompt`, through which commands to
 * the host are observed. Each row gives the installed version, the backend's answer, the question
 * expected and the command that confirming it must send.
 */
import { expect, test, vi } from 'vitest'
import { storage } from '~/platform/storage'
import { checkUpdate } from './versionCheck'

// Fixes the packaged label at 12, so an answer with 13 means newer pages and one with 12 means
// none.
vi.mock('../../public/update-android.json', () => ({ default: { Label: 12 } }))

const app = 'https://download.example/app'

test.each<[string, object, object | undefined, string | undefined, string[]]>([
  ['the newest app and pages', { version: '2.6.10' }, { VersionNr: '2.6.10', Label: 12 }, undefined, []],
  [
    'newer pages',
    { version: '2.6.10' },
    { VersionNr: '2.6.10', Label: '13' },
    '发现新版本，是否更新？',
    ['checkUpdate', '{"VersionNr":"2.6.10","Label":"13"}'],
  ],
  [
    'a newer app, whose number only reads smaller',
    { version: '2.6.9' },
    { VersionNr: '2.6.10', Label: 13, UpdateURL: app },
    '当前APP版本较低，是否更新？',
    ['openUrl', app],
  ],
  [
    'a download address that is none',
    { version: '2.6.9' },
    { VersionNr: '2.6.10', UpdateURL: 'javascript:alert(1)' },
    '当前APP版本较低，是否更新？',
    [],
  ],
  ['an app newer than the backend knows', { version: '2.7.0' }, { VersionNr: '2.6.10', Label: 13 }, undefined, []],
  ['a version that is a number', { version: 5 }, { VersionNr: '5', Label: 12 }, undefined, []],
  ['a host without a version', {}, undefined, '此版本已过时，请重扫二维码更新', []],
])('%s', async (_, installed, newest, question, command) => {
  const prompt = vi.fn()
  vi.stubGlobal('prompt', prompt)
  vi.stubGlobal('fetch', async (url: string) =>
    url.endsWith('checkUpdateForApp?os=android') ? Response.json(newest) : new Response('', { status: 404 }),
  )
  const told = { ...installed, os: 'android' }
  const check = checkUpdate(JSON.stringify(told))
  // Waits only if a question is due; otherwise the dialog's absence is checked after the check has
  // ended.
  const dialog = question && (await vi.waitUntil(() => document.querySelector('dialog')))
  if (dialog) {
    expect(dialog.textContent).toContain(question)
    dialog.querySelector('button')?.click()
  }
  await check
  // `flat` turns one call with two arguments into a plain pair, and no call into an empty list.
  expect(prompt.mock.calls.flat()).toEqual(command)
  expect(document.querySelector('dialog')).toBeNull()
  // Without a version no answer is fetched, and nothing may be stored.
  expect(storage.get('versionInfo')).toEqual(newest && told)
})

test('two checks at once ask once', async () => {
  vi.stubGlobal('prompt', vi.fn())
  vi.stubGlobal('fetch', async () => Response.json({ VersionNr: '2.6.10', Label: 13 }))
  const checks = [1, 2].map(() => checkUpdate('{"version":"2.6.10","os":"android"}'))
  // The check that finds the other one already asking ends first; the other still waits for its
  // button.
  await Promise.race(checks)
  expect(document.querySelectorAll('dialog')).toHaveLength(1)
  document.querySelector<HTMLElement>('dialog button')?.click()
  await Promise.all(checks)
})
