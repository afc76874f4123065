import { spawn } from 'node:child_process'
import { type AddressInfo, createServer, type Server } from 'node:net'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  export interface ProvidedContext {
    address: string
  }
}

const listen = (port: number) =>
  new Promise<Server | undefined>((resolve) => {
    const probe = createServer()
    probe.on('error', () => resolve(undefined))
    probe.listen(port, () => resolve(probe))
  })

/** The first of two ports that are free side by side: the assistant's pages are served on the second. */
async function freePorts(): Promise<number> {
  const first = await listen(0)
  const address = first?.address() as AddressInfo | undefined
  const second = address && (await listen(address.port + 1))
  first?.close()
  second?.close()
  return second ? address.port : freePorts()
}

/** Serves the release build, or with TARGET=dev the development one; ADDRESS names a server that runs already. */
export default async function serve(project: TestProject) {
  if (process.env.ADDRESS) return project.provide('address', process.env.ADDRESS)
  const port = await freePorts()
  const address = `http://localhost:${port}`
  const action = process.env.TARGET === 'dev' ? 'dev' : 'preview'
  const server = spawn(process.execPath, ['node_modules/@rsbuild/core/bin/rsbuild.js', action], {
    // The test runner's NODE_ENV would make another kind of bundle.
    env: { ...process.env, NODE_ENV: undefined, PORT: String(port), CI: 'true', DEPLOYMENT: 'demo' },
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
