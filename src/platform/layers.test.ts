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

test('the second half of a double tap touches nothing that the first has brought', () => {
  const taps: string[] = []
  const tap = (name: string, detail: number) => {
    const button = document.createElement('button')
    button.addEventListener('click', () => taps.push(`${name} ${detail}`))
    document.body.append(button)
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))
  }
  tap('opener', 1)
  const { close } = open('sheet', [])
  tap('entry', 2)
  tap('entry', 3)
  tap('plus', 1)
  tap('plus', 2)
  close()
  tap('page', 2)
  tap('page', 1)
  expect(taps).toEqual(['opener 1', 'plus 1', 'plus 2', 'page 1'])
})
