/*
 * Checks which callbacks a dialog calls, and in which order, for a button or the Escape key, and
 * how the promise of `showModal` settles.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import type { ComponentProps } from 'react'
import { expect, test } from 'vitest'
import { showModal } from '~/platform/dialog'
import { AtModal } from './AtModal'

const press = (name: string) => {
  // Escape goes to the document, not to a button. For other names an `aria-label` counts before
  // the text, and a missing button is passed over silently.
  if (name === 'Escape') document.dispatchEvent(new KeyboardEvent('keydown', { key: name }))
  else [...document.querySelectorAll('button')].find((each) => (each.ariaLabel ?? each.textContent) === name)?.click()
}

test.each<[string, ComponentProps<typeof AtModal>, string[]]>([
  ['取消', {}, ['cancel', 'close']],
  ['Escape', {}, ['cancel', 'close']],
  ['Escape', { showClose: true }, ['close']],
  ['Escape', { action: [{ text: '确定' }] }, ['close']],
  ['继续', { confirmText: '继续' }, ['confirm']],
  ['确定', { confirmDisable: true }, []],
])('%s in a dialog with %j', (name, props, expected) => {
  const told: string[] = []
  const tell = (what: string) => () => told.push(what)
  const place = document.createElement('div')
  // `act` flushes effects, so the dialog is fully set up before the press.
  void act(() =>
    render(<AtModal {...props} onConfirm={tell('confirm')} onCancel={tell('cancel')} onClose={tell('close')} />, place),
  )
  press(name)
  // Unmounts the dialog, so the next case cannot find its buttons.
  render(null, place)
  expect(told).toEqual(expected)
})

test('a notice ends by the back key too, unless it wants an answer', async () => {
  const notice = showModal({ content: '请选择员工', showCancel: false })
  press('Escape')
  expect(await notice).toBe(false)
  const update = showModal({ content: '发现新版本', showCancel: false, wantsAnswer: true })
  // Must have no effect: if it ended the dialog, the promise would already be false before the
  // confirm button is pressed.
  press('Escape')
  press('确定')
  expect(await update).toBe(true)
})
