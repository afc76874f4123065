import { lazy, Suspense } from 'react'
import type { DestinationType } from '~/services/destinations/hotCities'
import type { DestinationCity } from '~/services/searchConditions'

const CityPicker = lazy(() => import('./CityPicker'))

export interface CityListProps {
  type?: DestinationType
  title?: string
  /** Where an approved application leads: offered first. */
  businessCities?: readonly DestinationCity[]
  /** The picker has asked to be closed before. */
  onChange: (city: DestinationCity) => void
  onBack: () => void
}

/** Chooses a destination on a screen of its own; drawn while it is open. */
export const CityList = (props: CityListProps) => (
  <Suspense fallback={null}>
    <CityPicker {...props} />
  </Suspense>
)
