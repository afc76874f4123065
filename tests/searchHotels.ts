/*
 * Steps of a hotel booking, for journeys to put together: fill in the search, find hotels, open
 * one, unfold a room and book a rate. Each step starts on the view where the one before it ends,
 * and those that load something wait for it.
 */
import type { Dayjs } from 'dayjs'
import type { FrameLocator, Locator } from 'playwright-core'
import { travelDay } from './searchFlights'

export async function chooseCity(top: FrameLocator, city: string): Promise<void> {
  await top.getByRole('button', { name: /您出差的城市|^目的地/ }).click()
  await top.getByRole('region', { name: '热门城市' }).getByRole('button', { name: city, exact: true }).click()
}

/**
 * Taps the day of arrival, then that of departure: from the 15th, two nights end on the 17th.
 */
export async function chooseStay(top: FrameLocator, first: Dayjs, nights = 2): Promise<void> {
  await top.getByRole('button', { name: /\d+晚/ }).click()
  for (const day of [first, first.add(nights, 'day')])
    await top
      .getByRole('dialog')
      .getByRole('button', { name: day.format('YYYY年M月D日') })
      .click()
}

/** A city, and two nights in the middle of next month. */
export async function fillSearch(top: FrameLocator, city: string): Promise<void> {
  await chooseCity(top, city)
  await chooseStay(top, travelDay)
}

export const hotelCards = (top: FrameLocator): Locator => top.getByRole('article')

/** While a search runs its hotels still change their places. */
export async function listEnds(top: FrameLocator): Promise<void> {
  // The card comes first, because a loading sign that has not yet appeared counts as hidden too.
  await hotelCards(top).first().waitFor()
  await top.getByRole('status').filter({ hasText: '加载' }).waitFor({ state: 'hidden' })
}

/** From the filled form to the hotels. */
export async function findHotels(top: FrameLocator): Promise<void> {
  await top.getByRole('button', { name: /^因[公私]出行$/ }).click()
  await listEnds(top)
}

/**
 * Waits for one particular room, so it suits only hotels that offer it.
 */
export async function openHotel(top: FrameLocator, name = ''): Promise<void> {
  await hotelCards(top).filter({ hasText: name }).first().click()
  await top.getByRole('region', { name: '高级大床房' }).waitFor()
}

/** The rates of a room. */
export async function unfold(top: FrameLocator, name: string): Promise<Locator> {
  // Exact, as a room's name may be part of another's. The rates returned are looked up when they
  // are used.
  const room = top.getByRole('region', { name, exact: true })
  await room.getByRole('button', { name: /起$/ }).click()
  return room.getByRole('listitem')
}

export const bookRate = (rates: Locator): Promise<void> => rates.first().getByRole('button', { name: '预订' }).click()
