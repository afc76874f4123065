/*
 * Runs types, lint, unit tests, the release build and the journeys one after another, and adds up
 * their results. A failed step does not stop the later ones, except that a broken build skips the
 * journeys through it.
 */
import { spawnSync } from 'node:child_process'
import { readFileSync, rmSync } from 'node:fs'
import { installBrowser, installPackages } from './install.mjs'

installPackages()
// The headless shell opens a page in a third of the time.
const browser = installBrowser('chromium-headless-shell')
let passed = 0
let failed = 0

/** A step without tests of its own counts only when it fails. */
function run(title, program, options, env = {}) {
  console.log(`\n── ${title}`)
  const { status } = spawnSync(process.execPath, [program, ...options], {
    stdio: 'inherit',
    env: { ...process.env, ...env },
  })
  return status === 0
}

function check(title, program, options, env) {
  if (run(title, program, options, env)) return true
  failed++
  return false
}

function test(title, project, env, files = []) {
  const report = 'test-results/report.json'
  // A report left by an earlier run would be counted again if this one died before writing its
  // own.
  rmSync(report, { force: true })
  const succeeded = run(
    title,
    'node_modules/vitest/vitest.mjs',
    ['run', ...files, '--project', project, '--reporter=default', '--reporter=json', `--outputFile.json=${report}`],
    env,
  )
  try {
    const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
    passed += numPassedTests
    // A run can fail without a failed test, for instance by an error outside of them: 0 failed
    // tests and a bad status count as one failure.
    failed += numFailedTests || (succeeded ? 0 : 1)
  } catch {
    // No readable report means that the run broke down.
    failed++
  }
}

check('Types', 'node_modules/typescript/bin/tsc', ['--noEmit'])
check('Lint', 'node_modules/@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.'])
test('Unit tests', 'unit')
if (check('Release build', 'node_modules/@rsbuild/core/bin/rsbuild.js', ['build'], { DEPLOYMENT: 'demo' })) {
  test('Journeys through the release', 'journeys', { CHROMIUM: browser })
}
// The development server builds another bundle: it can break alone.
test('Journeys through the development server', 'journeys', { CHROMIUM: browser, TARGET: 'dev' }, [
  'tests/journeys/start.journey.ts',
  'tests/journeys/gallery.journey.ts',
])

console.log(`\n${passed} passed, ${failed} failed`)
// A run in which nothing passed is a failure too.
process.exit(failed > 0 || passed === 0 ? 1 : 0)
