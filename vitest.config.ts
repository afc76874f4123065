import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { readSettings } from './settings.config.ts'

// Tests mean China's times, in whatever zone the machine stands.
process.env.TZ = 'Asia/Shanghai'

const shared = {
  resolve: {
    alias: {
      '~': fileURLToPath(new URL('./src', import.meta.url)),
      '~tests': fileURLToPath(new URL('./tests', import.meta.url)),
    },
  },
  define: { __SETTINGS__: JSON.stringify(readSettings({})) },
  oxc: { jsx: { runtime: 'automatic' as const, importSource: 'preact' } },
}

export default defineConfig({
  test: {
    projects: [
      {
        ...shared,
        test: {
          name: 'unit',
          include: ['src/**/*.test.{ts,tsx}', 'standin/**/*.test.ts', 'scripts/**/*.test.ts'],
          environment: 'happy-dom',
          setupFiles: './tests/setup.ts',
          restoreMocks: true,
          // The first world of a file computes its timetables, which takes seconds on a busy machine.
          testTimeout: 30_000,
          hookTimeout: 30_000,
        },
      },
      {
        ...shared,
        test: {
          name: 'journeys',
          include: ['tests/journeys/*.journey.ts'],
          // The gallery is no part of a release.
          exclude: process.env.TARGET === 'dev' ? [] : ['tests/journeys/gallery.journey.ts'],
          globalSetup: './tests/serve.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 15_000 } },
          maxWorkers: 4,
        },
      },
      {
        ...shared,
        test: {
          name: 'bench',
          include: ['tests/bench.ts'],
          globalSetup: './tests/serve.ts',
          testTimeout: 600_000,
        },
      },
    ],
  },
})
