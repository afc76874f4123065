import { spawnSync } from 'node:child_process'
import { installBrowser, installPackages } from './install.mjs'

installPackages()
const env = { ...process.env, CHROMIUM: installBrowser(), DEPLOYMENT: 'demo' }
const run = (...words) => spawnSync(process.execPath, words, { stdio: 'inherit', env }).status ?? 1
// Status 0 is falsy, so the benchmarks start only after a good build.
process.exit(
  run('node_modules/@rsbuild/core/bin/rsbuild.js', 'build', '--log-level', 'error') ||
    run('node_modules/vitest/vitest.mjs', 'run', '--project', 'bench', '--disable-console-intercept'),
)
