/*
 * Checks that a one-time listener can remove itself during an emit: `off` stores a new array, and
 * the running loop keeps the old one.
 */
import { expect, test } from 'vitest'
import { Event } from './Event'

test('a listener for one time skips nobody, and one `off` ends every registration', () => {
  const heard: string[] = []
  const always = () => heard.push('always')
  Event.once('changed', () => heard.push('once'))
  Event.on('changed', always)
  Event.on('changed', always)
  Event.emit('changed', {})
  Event.off('changed', always)
  Event.emit('changed', {})
  expect(heard).toEqual(['once', 'always', 'always'])
})
