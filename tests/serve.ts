import { spawn } from 'node:child_process'
import { createServer } from 'node:net'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  export interface ProvidedContext {
    address: string
  }
}

const freePort = () =>
  new Promise<number>((resolve) => {
    const probe = createServer().listen(0, () => {
      const { port } = probe.address() as { port: number }
      probe.close(() => resolve(port))
    })
  })

/** Serves the release build, or with TARGET=dev the development one; ADDRESS names a server that runs already. */
export default async function serve(project: TestProject) {
  if (process.env.ADDRESS) return project.provide('address', process.env.ADDRESS)
  const port = await freePort()
  const address = `http://localhost:${port}`
  const action = process.env.TARGET === 'dev' ? 'dev' : 'preview'
  const server = spawn(process.execPath, ['node_modules/@rsbuild/core/bin/rsbuild.js', action], {
    env: { ...process.env, PORT: String(port), CI: 'true', DEPLOYMENT: 'demo' },
    stdio: ['ignore', 'ignore', 'inherit'],
  })
  for (let patience = 100; patience > 0; patience--) {
    const isUp = await fetch(`${address}/app/`).then(
      (answer) => answer.ok,
      () => false,
    )
    if (isUp) break
    if (patience === 1) throw new Error(`The ${action} server did not answer`)
    await new Promise((resolve) => setTimeout(resolve, 200))
  }
  project.provide('address', address)
  return () => {
    server.kill()
  }
}
