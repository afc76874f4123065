/*
 * Builds the sort tabs from the state of the results; a tap passes only the field, so sortBy picks
 * the direction from nextIsDes. The default onSort can be taken out of the results because its
 * methods are bound.
 */
import type { FilterTab } from '~/components/kit/filters/FliterTabBar'
import type { FlightResults } from './FlightResults'

/** Each title says how the flights were last sorted by this tab. */
export const timeTab = ({ orderBy, nextIsDes, sortBy }: FlightResults, onSort = sortBy): FilterTab => ({
  title: nextIsDes.DepatureTime ? '从早到晚' : '从晚到早',
  icon: 'clock',
  active: orderBy === 'DepatureTime',
  onClick: () => onSort('DepatureTime'),
})

export const priceTab = ({ orderBy, nextIsDes, sortBy }: FlightResults, onSort = sortBy): FilterTab => ({
  title: nextIsDes.Price ? '从低到高' : '从高到低',
  icon: nextIsDes.Price ? 'price-ascending' : 'price-descending',
  active: orderBy === 'Price',
  onClick: () => onSort('Price'),
})
