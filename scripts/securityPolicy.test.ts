/*
 * Checks the policy's text for a small page, and how settings are read from an environment passed
 * in by hand.
 */
import { expect, test } from 'vitest'
import { readSettings } from '../settings.config'
import { policyFor } from './securityPolicy'

test('only our scripts, those in the page and the vendors of the settings may run', () => {
  const settings = {
    ...readSettings({}),
    mapScriptHost: 'https://map.example/tiles/',
    backendUrl: 'https://backend.example/v5/',
  }
  // The inline script is allowed by its hash, the one with a src by 'self'. Of the map's address
  // only the origin remains, and development values that are mere paths add no host.
  const policy = policyFor('<script>let a</script><script src="a.js"></script>', settings).split('; ')
  expect(policy).toContain(
    "script-src 'self' 'sha256-IfEXP/8HLuXoAiy0hZVrCAcjcLsZqYFpLOHDGj8enqE=' https://map.example",
  )
  expect(policy).toContain("connect-src 'self' https://backend.example https://map.example")
})

test('a release is not built with the settings of development', () => {
  // With the backend alone given, the error lists the other required variables, the pay address
  // among them.
  expect(() => readSettings({ QEL_BACKEND_URL: 'https://backend.example/' }, true)).toThrow(/QEL_PAY_URL/)
  expect(readSettings({ QEL_SCRIPT_HOSTS: 'https://a.example,https://b.example' }).scriptHosts).toHaveLength(2)
})

test('a setting left empty is missing, and a base address gets its closing slash', () => {
  expect(() => readSettings({ QEL_BACKEND_URL: '' }, true)).toThrow(/QEL_BACKEND_URL/)
  expect(readSettings({ QEL_BACKEND_URL: 'https://backend.example' }).backendUrl).toBe('https://backend.example/')
})
