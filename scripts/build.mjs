/*
 * Builds a release and passes on the build's exit code. Only a good build prints the number from
 * the Android update file, which has to rise.
 */
import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { installPackages } from './install.mjs'

installPackages()
const { status } = spawnSync(process.execPath, ['node_modules/@rsbuild/core/bin/rsbuild.js', 'build'], {
  stdio: 'inherit',
})
if (status === 0) {
  const file = 'public/update-android.json'
  const { Label } = JSON.parse(readFileSync(file, 'utf8'))
  console.log(`These pages have number ${Label}. It has to be higher than that of the last release: see ${file}.`)
}
process.exit(status ?? 1)
