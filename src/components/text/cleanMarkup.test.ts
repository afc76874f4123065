import { expect, test } from 'vitest'
import { cleanMarkup } from './cleanMarkup'

const cleaned = (markup: string) => {
  const place = document.createElement('div')
  place.append(cleanMarkup(markup))
  return place.innerHTML
}

test.each([
  ['<p>退票费 <b>5%</b><br>起飞前2小时</p>', '<p>退票费 <b>5%</b><br>起飞前2小时</p>'],
  ['<font color="red">须知</font>', '<font color="red">须知</font>'],
  ['<img src="x" onerror="alert(1)">餐食', '<img>餐食'],
  ['<script>alert(1)</script><iframe src="https://a.example"></iframe>行李', '行李'],
  ['<a href="javascript:alert(1)">规则</a>', '<a target="_blank" rel="noopener noreferrer">规则</a>'],
  ['<div style="position:fixed" id="app" class="x">说明</div>', '<div>说明</div>'],
])('of %s stays what is harmless', (markup, expected) => {
  expect(cleaned(markup)).toBe(expected)
})
