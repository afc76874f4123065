import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pageFolder, routes } from '../src/services/core/routes'

test('every address of the route table has its page', () => {
  expect(routes.map(({ path }) => path).filter((path) => !existsSync(`src/${pageFolder(path)}/index.tsx`))).toEqual([])
})
