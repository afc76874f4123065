/*
 * Drives the stack of layers through real DOM events. One test closes layers out of order and
 * checks who answers Escape and what stays inert. The other sends taps with chosen times and
 * places through the capturing click listener, which swallows a second tap only if a layer has
 * opened or closed since the last separate tap.
 */
import { expect, test } from 'vitest'
import { isDoubleTap, openLayer } from './layers'

function open(name: string, dismissed: string[]) {
  const element = document.createElement('div')
  element.append(document.createElement('button'))
  document.body.append(element)
  // Dismissing only notes the name; the layer stays open until `close` is called.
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

  // Taking out the middle one leaves the third on top, so Escape reaches it first, and the first
  // layer only after the third has closed.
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
  let now = 1000
  // Some phones count every tap as the first.
  const tap = (
    name: string,
    wait: number,
    { x = 100, ...event }: MouseEventInit & { x?: number; pointerType?: string } = {},
  ) => {
    now += wait
    const button = document.createElement('button')
    button.addEventListener('click', () => taps.push(isDoubleTap() ? `${name} again` : name))
    document.body.append(button)
    const click = new MouseEvent('click', { bubbles: true, detail: 1, clientX: x, clientY: 100, ...event })
    // The listener measures the gap between taps by `timeStamp`, so it is set by hand to make the
    // waits exact.
    Object.defineProperty(click, 'timeStamp', { value: now })
    Object.defineProperty(click, 'pointerType', { value: event.pointerType })
    button.dispatchEvent(click)
  }
  tap('opener', 0)
  const { close } = open('sheet', [])
  tap('entry', 150)
  // Measured from the swallowed tap before it, this one is again 150 ms away and is swallowed too.
  tap('entry', 150)
  tap('plus', 500)
  // Nothing has opened or closed since the last tap, so this second half gets through and is
  // merely reported as a double tap.
  tap('plus', 150)
  close()
  tap('page', 150)
  // 150 ms is soon enough, but 100 pixels are more than the 40 allowed, so it is a tap of its own.
  tap('page elsewhere', 150, { x: 200 })
  open('dialog', []).close()
  tap('key', 20, { x: 200, detail: 0 })
  tap('mouse', 500, { pointerType: 'mouse' })
  open('menu', []).close()
  // For a mouse the click count decides, not the 20 ms: `detail` 1 passes, and 2 below is
  // swallowed.
  tap('quick mouse', 20, { pointerType: 'mouse' })
  open('menu', []).close()
  tap('double click', 20, { pointerType: 'mouse', detail: 2 })
  expect(taps).toEqual(['opener', 'plus', 'plus again', 'page elsewhere', 'key', 'mouse', 'quick mouse'])
})
