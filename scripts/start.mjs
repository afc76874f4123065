import { spawn } from 'node:child_process'
import { watch } from 'node:fs'
import { installPackages } from './install.mjs'

installPackages()

let server
function serve() {
  server = spawn(process.execPath, ['node_modules/@rsbuild/core/bin/rsbuild.js', 'dev'], { stdio: 'inherit' })
  server.on('exit', (code, signal) => {
    if (signal !== 'SIGHUP') process.exit(code ?? 1)
    serve()
  })
}
serve()
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal))
// npm passes no signal on to what its shell has started: whoever stops it leaves us an orphan.
const parent = process.ppid
setInterval(() => process.ppid === parent || server.kill(), 500)

// The client reloads by itself. The stand-ins keep what was booked until they stop, so they restart only when asked to.
if (process.env.WATCH === '1') {
  let timer
  watch('standin', { recursive: true }, () => {
    clearTimeout(timer)
    timer = setTimeout(() => server.kill('SIGHUP'), 200)
  })
}
