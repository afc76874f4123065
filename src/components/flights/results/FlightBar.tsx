import { observer } from 'mobx-react-lite'
import { type FilterTab, FliterTabBar } from '~/components/kit/filters/FliterTabBar'
import type { FlightResults } from './FlightResults'
import { getFlightCondition } from './flightFilters'

interface FlightBarProps {
  results: FlightResults
  /** The ways to sort; a function, so that only the bar is drawn anew when they change. */
  tabs: () => FilterTab[]
}

/** Filters and sorts the flights of a search. */
export const FlightBar = observer(({ results, tabs }: FlightBarProps) => (
  <FliterTabBar
    condition={getFlightCondition(results.found)}
    chosen={results.chosen}
    onChange={results.execSifteData}
    // Nothing can be sorted before the first flights have come.
    tabs={tabs().map((tab) => ({ ...tab, disabled: results.flights.length === 0 }))}
  />
))
