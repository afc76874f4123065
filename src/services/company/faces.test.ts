/*
 * Checks how picture addresses are put together from paths and user codes, whatever hosts the
 * settings name.
 */
import { expect, test } from 'vitest'
import { buildAvatarUrl, faceUrl } from './faces'

test('a path is joined by one slash, and a user code stays one part of the address', () => {
  expect(faceUrl('//faces/1.png')).toBe(faceUrl('faces/1.png'))
  expect(faceUrl('faces/1.png')).toMatch(/[^/]\/faces\/1\.png!80$/)
  expect(buildAvatarUrl('../a?b')).toMatch(/\/\.\.%2Fa%3Fb!\/both\/200x200$/)
})
