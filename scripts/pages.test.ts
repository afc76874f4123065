/*
 * Holds the route table against the page files on disk and the page lists of AppConfig.
 */
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { AppConfig } from '../src/app/AppConfig'
import { pageFolder, routes } from '../src/services/core/routes'

test('every address of the route table has its page', () => {
  expect(routes.map(({ path }) => path).filter((path) => !existsSync(`src/${pageFolder(path)}/index.tsx`))).toEqual([])
})

test('the sub-packages hold all pages after the first twelve, in the order of the table', () => {
  // Roots "a" and "a/" both give "a/page", so either spelling agrees with the table.
  const held = AppConfig.subPackages.flatMap(({ root, pages }) => pages.map((page) => root.replace(/\/?$/, '/') + page))
  expect(held).toEqual(AppConfig.pages.slice(12))
})
