import { expect, test } from 'vitest'
import { openLayer } from './layers'

function open(name: string, dismissed: string[]) {
  const element = document.createElement('div')
  element.append(document.createElement('button'))
  document.body.append(element)
  return { element, close: openLayer(element, () => dismissed.push(name)) }
}

test('each layer ends alone, whatever its place, and only the topmost answers', () => {
  document.body.innerHTML = '<div id="app"><button>opener</button></div>'
  const page = document.getElementById('app')
  const opener = page?.querySelector('button')
  opener?.focus()
  const dismissed: string[] = []
  const pressEscape = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))

  const first = open('first', dismissed)
  const second = open('second', dismissed)
  const third = open('third', dismissed)
  expect([page?.inert, first.element.inert, second.element.inert, third.element.inert]).toEqual([
    true,
    true,
    true,
    false,
  ])

  second.close()
  pressEscape()
  third.close()
  pressEscape()
  expect(dismissed).toEqual(['third', 'first'])
  first.close()
  pressEscape()
  expect(dismissed).toEqual(['third', 'first'])
  expect([page?.inert, document.documentElement.style.overflow]).toEqual([false, ''])
  expect(document.activeElement).toBe(opener)
})
