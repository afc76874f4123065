/*
 * Taps an explanation that is still loading, lets its text arrive, stay away or its page vanish,
 * then checks whether a dialog stands and what was said last.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test, vi } from 'vitest'
import { DescribePopup } from './DescribePopup'

const overlay = vi.hoisted(() => ({ said: '' }))
vi.mock('~/platform/overlay', () => {
  const say = ({ title }: { title: string }) => Object.assign(overlay, { said: title })
  return {
    showLoading: say,
    showToast: say,
    // Clears only a loading title, which ends in dots: the cleanup that follows the timeout leaves
    // the toast's title standing.
    hideLoading: () => overlay.said.endsWith('...') && say({ title: '' }),
  }
})

const now = (step: () => void) => void act(step)

test.each([
  ['it comes', <DescribePopup key="terms" content="延误赔付" />, true, ''],
  ['it never comes', <DescribePopup key="terms" isLoading />, false, '暂时无法获取保险说明，请稍后重试'],
  ['the page goes', null, false, ''],
])('the wait for an explanation ends when %s', (_, later, isOpen, said) => {
  vi.useFakeTimers()
  const place = document.createElement('div')
  now(() => render(<DescribePopup key="terms" isLoading />, place))
  now(() => place.querySelector('button')?.click())
  expect(overlay.said).toBe('获取保险说明...')
  now(() => render(later, place))
  // Well past the ten seconds of patience, so a timer that outlived the page would have spoken.
  now(() => void vi.advanceTimersByTime(60_000))
  expect([document.querySelector('dialog, [role="dialog"]') !== null, overlay.said]).toEqual([isOpen, said])
  now(() => render(null, place))
})
