import type { FrameLocator, Locator } from 'playwright-core'

// What users do on every page. Things are found by the words that they read.

type Within = FrameLocator | Locator
type Words = string | RegExp

export const home = '/pages/QELindex/QELindex'

export const button = (within: Within, name: Words): Locator => within.getByRole('button', { name, exact: true })

/** Of several buttons with this name the last is taken: a popup lies over its page. */
export const tap = (within: Within, name: Words): Promise<void> => button(within, name).last().click()

export const popup = (top: FrameLocator, name: Words): Locator => top.getByRole('dialog', { name })

/** Reads a dialog and answers it. */
export const answer = (top: FrameLocator, text: Words, choice = '确定'): Promise<void> =>
  tap(top.getByRole('dialog').filter({ hasText: text }), choice)

export const reads = (within: Within, text: Words): Promise<void> => within.getByText(text).first().waitFor()

/** Waits for a heading: the title of a page, or the status of an order. */
export const arrives = (top: FrameLocator, name: Words): Promise<void> =>
  top.getByRole('heading', { name, exact: true }).last().waitFor()

/** The address of the shown page, with leading "/". */
export const address = (top: FrameLocator): Promise<string> =>
  top.owner().evaluate((frame: HTMLIFrameElement) => frame.contentWindow?.location.hash.slice(1) ?? '')

/** What the shown page was told in its address. */
export const queryOf = async (top: FrameLocator): Promise<Record<string, string>> =>
  Object.fromEntries(new URL(await address(top), 'http://app').searchParams)
