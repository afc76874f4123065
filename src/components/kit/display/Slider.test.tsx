/*
 * Checks that a circular slider keeps its slide when its view shrinks to nothing and returns.
 * Layout is simulated: `width` feeds every measured rectangle, and the test itself fires the
 * resize callback and scroll events.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test, vi } from 'vitest'
import { Slider } from './Slider'

test('a ring keeps its slide while its view has no width', async () => {
  let width = 375
  let measured = (): void => {}
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(() => new DOMRect(0, 0, width, 200))
  vi.stubGlobal('ResizeObserver', function observer(this: ResizeObserver, callback: () => void) {
    measured = callback
    this.observe = this.disconnect = () => {}
  })
  const place = document.createElement('div')
  void act(() =>
    render(<Slider label="图片" slides={['一', '二', '三']} renderSlide={String} circular marks="count" />, place),
  )
  // The copies at the ends of the ring come after the first drawing.
  await vi.waitFor(() => expect(place.textContent).toBe('三一二三一1/3'))
  const track = place.querySelector('[tabindex]') as HTMLElement
  const scroll = (left: number) => {
    track.scrollLeft = left
    void act(() => void track.dispatchEvent(new Event('scroll')))
  }
  // Setting `scrollLeft` alone is not relied on to tell the slider; the event is sent by hand.
  const resize = (to: number) => {
    width = to
    measured()
    // Five places, one in view: the offset ends at four widths, so width 0 forces it to 0.
    scroll(Math.min(track.scrollLeft, 4 * to))
  }

  // Offset 2 less the leading copy is index 1, shown as "2/3".
  scroll(2 * 375)
  expect(place.textContent).toContain('2/3')
  resize(0)
  resize(320)
  expect(place.textContent).toContain('2/3')
  expect(track.scrollLeft).toBe(2 * 320)
})
