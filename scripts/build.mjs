import { spawnSync } from 'node:child_process'
import { installPackages } from './install.mjs'

installPackages()
const { status } = spawnSync(process.execPath, ['node_modules/@rsbuild/core/bin/rsbuild.js', 'build'], {
  stdio: 'inherit',
})
process.exit(status ?? 1)
