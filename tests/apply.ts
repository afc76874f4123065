import type { Dayjs } from 'dayjs'
import type { FrameLocator } from 'playwright-core'
import { popup, tap } from './steps'

// The rows of the form of a business-trip application.

export async function chooseDay(top: FrameLocator, row: string, day: Dayjs): Promise<void> {
  await top.getByRole('button', { name: row }).click()
  const sheet = popup(top, row)
  await sheet.getByRole('combobox', { name: '年' }).selectOption(String(day.year()))
  await sheet.getByRole('combobox', { name: '月' }).selectOption(String(day.month() + 1))
  await sheet.getByRole('combobox', { name: '日' }).selectOption(String(day.date()))
  await tap(sheet, '确定')
}

/** Fills a row from its list; of several journeys the last is meant. */
export async function choose(top: FrameLocator, row: string, entry: string): Promise<void> {
  await top.getByRole('button', { name: row }).last().click()
  await tap(top.getByRole('dialog'), entry)
}
