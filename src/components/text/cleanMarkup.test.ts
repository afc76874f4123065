/*
 * Feeds markup to the cleaner and compares the HTML that is left of it: formatting and words stay,
 * while scripts, event handlers, frames, styles and script addresses go. The document's nodes
 * first get a working name getter, without which the library could not tell them apart.
 */
import { expect, test, vi } from 'vitest'
import { cleanMarkup } from './cleanMarkup'

// Hoisted above the imports, so that the getter is in place before the library is loaded.
vi.hoisted(() => {
  // The library reads names through the getter of Node, which the test's document leaves empty.
  Object.defineProperty(Node.prototype, 'nodeName', {
    get(this: Element) {
      return this.tagName ?? (this.nodeType === Node.TEXT_NODE ? '#text' : '#document-fragment')
    },
  })
})

/**
 * The cleaner returns nodes rather than text, so they are put into an element to be read back as
 * HTML.
 */
const cleaned = (markup: string, links?: boolean) => {
  const place = document.createElement('div')
  place.append(cleanMarkup(markup, links))
  return place.innerHTML
}

test.each([
  ['<p>退票费 <b>5%</b><br>起飞前2小时</p>', '<p>退票费 <b>5%</b><br>起飞前2小时</p>'],
  ['<font color="red">须知</font>', '<font color="red">须知</font>'],
  ['<img src="x" onerror="alert(1)">餐食', '<img>餐食'],
  ['<script>alert(1)</script>行李', '行李'],
  ['<iframe></iframe>行李', '行李'],
  ['<a href="javascript:alert(1)">规则</a>', '<a target="_blank" rel="noopener noreferrer">规则</a>'],
  ['<div style="position:fixed" id="app" class="x">说明</div>', '<div>说明</div>'],
])('of %s stays what is harmless', (markup, expected) => {
  expect(cleaned(markup)).toBe(expected)
})

test('links are no more than their words where nothing may lead away', () => {
  expect(cleaned('见<a href="https://example.com"><b>官网</b></a>', false)).toBe('见<b>官网</b>')
})
