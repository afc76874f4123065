/*
 * Checks that only web addresses of another origin are returned, while scripts, data, the app's
 * own pages and relative paths give nothing.
 */
import { expect, test } from 'vitest'
import { foreignPage } from './foreignPage'

test.each([
  ['https://airline.example/rules?lang=zh', true],
  ['javascript:alert(1)', false],
  [' JavaScript:alert(1)', false],
  ['data:text/html,<script>1</script>', false],
  [`${location.origin}/app/`, false],
  ['/app/', false],
  [undefined, false],
])('%s is embedded: %s', (url, isEmbedded) => {
  expect(foreignPage(url)).toBe(isEmbedded ? url : undefined)
})
