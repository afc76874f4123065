import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Arrow } from '~/components/kit/icons/Arrow'
import { IconButton } from '~/components/kit/icons/IconButton'
import { CityList } from '~/components/places/CityList'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TripType } from '~/services/codes/flightTrips'
import { weekdayOf } from '~/services/core/values/weekdays'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { CityPair } from './CityPair'
import styles from './CitySearch.module.css'

/** The flight search that the block edits. */
export interface FlightLegs {
  readonly request: Pick<FlightSearchCondition, 'tripType' | 'departures' | 'arrivals' | 'departureDates'>
  /** Side 0 is the departure, 1 the arrival. */
  setDepartures(leg: number, side: 0 | 1, city: DestinationCity): void
  /** Exchanges the two cities of a leg and changes nothing else. */
  swapCities(leg: number): void
  removeLeg(leg: number): void
}

interface CitySearchProps {
  store: FlightLegs
  /** Which leg is shown. */
  position?: number
  /** False: only the date can be changed, and legs can be left out. */
  isEditing?: boolean
  /** The legs are those of tickets that are changed. */
  disableSwap?: boolean
  /** A city that is refused changes nothing; the page tells why. */
  validateCities: (cityCode: string) => boolean
  /** Where an approved application leads. */
  allowedCities?: readonly DestinationCity[]
  onCalendarClick: (leg: number) => void
}

/** One leg of a flight search: from where, to where and when. */
export const CitySearch = observer((props: CitySearchProps) => {
  const { store, position = 0, isEditing = true, disableSwap, validateCities, allowedCities, onCalendarClick } = props
  const [side, setSide] = useState<0 | 1>()
  const { tripType, departures, arrivals, departureDates } = store.request
  const [departure, arrival] = [departures[position], arrivals[position]]
  const canRemove = isEditing ? position > 0 : !disableSwap && departures.length > 1

  const date = (day: string | undefined) =>
    day && (
      <span className={styles.date}>
        <b>{day}</b> {weekdayOf(day)}
      </span>
    )

  return (
    <div>
      {tripType === TripType.MultiCity && (
        <div className={styles.head}>
          <span className={styles.number}>{position + 1}</span>
          {canRemove && (
            <IconButton
              icon="delete"
              size={18}
              label={`删除航段${position + 1}`}
              onClick={() => store.removeLeg(position)}
            />
          )}
        </div>
      )}
      <CityPair
        departure={departure?.cityName}
        arrival={arrival?.cityName}
        isEditing={isEditing}
        canSwap={!disableSwap && departure !== undefined && arrival !== undefined}
        onDeparture={() => setSide(0)}
        onArrival={() => setSide(1)}
        onSwap={() => store.swapCities(position)}
      />
      <button type="button" className={styles.dates} onClick={() => onCalendarClick(position)}>
        {date(departureDates[position])}
        {tripType === TripType.Return && date(departureDates[1])}
        <Arrow />
      </button>
      {side !== undefined && (
        <CityList
          businessCities={allowedCities}
          onChange={(city) => {
            if (validateCities(city.cityCode)) store.setDepartures(position, side, city)
          }}
          onBack={() => setSide(undefined)}
        />
      )}
    </div>
  )
})
