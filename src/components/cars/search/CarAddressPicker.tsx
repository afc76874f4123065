/*
 * Lets the user pick one end of a ride from places near a position, places used before, or a
 * search by word. One `SearchStore` per mounted picker holds the searched city, the chosen city
 * and the history, and the picker redraws as these change. A place tapped in the list is
 * remembered and then handed to the owner; one from the history goes to the owner directly.
 * Choosing a city in the second list changes the store, which gives the place list a new key and
 * so starts it afresh.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { PickerRow } from '~/components/kit/pickers/PickerRow'
import { type CarOpenCity, readCarCities } from '~/services/cars/search/carCities'
import styles from './CarAddressPicker.module.css'
import { type CarPlace, distanceOf, SearchStore } from './SearchStore'

interface CarAddressProps {
  /** 0 where a ride begins, 1 where it ends. */
  flag?: 0 | 1
  /** The position around which places are offered. */
  latitude: number
  longitude: number
  /** The cities of departure and arrival; the first one's history is offered. */
  citys: { d: string; a: string }
  /** Where the user is. */
  locationCity: string
  onBack: () => void
  /** The picker may already have asked its owner to close it. */
  onClick: (place: CarPlace, cityName: string) => void
}

/**
 * Places carry no id, so the address and the point together tell them apart: two stops with one
 * name at different coordinates get different keys. The list and the history rows share this key.
 */
const keyOf = ({ Address, Latitude, Longitude }: CarPlace) => [Address, Latitude, Longitude].join()

/**
 * `onBack` has a narrower meaning here: it closes the list of cities and leaves the address picker
 * open.
 */
interface CarCityProps extends Pick<CarAddressProps, 'locationCity' | 'onBack'> {
  /** The city that is being searched. */
  city: string
  onClick: (city: CarOpenCity) => void
}

/** The cities that have cars. */
const CarCity = ({ city, locationCity, onClick, onBack }: CarCityProps) => (
  <ListPicker
    title="选择城市"
    placeholder="请输入城市进行搜索"
    rows={readCarCities}
    keyOf={({ CityId }) => CityId}
    textOf={({ CityName }) => CityName}
    header={
      <>
        {city && (
          <p className={styles.city}>
            {city}
            <span className={styles.note}>{city === locationCity ? '当前定位城市' : '当前选择城市'}</span>
          </p>
        )}
        <div className={styles.heading}>
          <h2>已开通城市</h2>
        </div>
      </>
    }
    onChange={onClick}
    onClose={onBack}
  />
)

export default observer(function CarAddressPicker({
  flag = 0,
  latitude,
  longitude,
  citys,
  locationCity,
  onBack,
  onClick,
}: CarAddressProps) {
  // Made once per mount: later changes of the position or of `citys.d` do not reach it. The
  // constructor already asks for the history, so a store made on each render would ask again each
  // time. Its methods can be handed on bare, as `store.turnTo` is below, because the store binds
  // them.
  const [store] = useState(() => new SearchStore(latitude, longitude, citys.d))
  const [isCityOpen, setCityOpen] = useState(false)
  // `city` stays empty until a reply or a choice names one. `chosenCity` changes only by a choice,
  // so it can serve as the list's key without a reply from the map restarting the list.
  const { city, chosenCity, historys } = store
  const isStart = flag === 0
  // At a start the list's `rows` makes this same request, so asking here too would double it.
  useEffect(() => {
    // The picker of a destination lists no places nearby. They are asked for all the same: the answer names the city to
    // search in.
    if (!isStart) void store.fetch_address()
  }, [isStart, store])

  const choose = (place: CarPlace) => onClick(place, place.CityName)

  return (
    <>
      <ListPicker
        // Another city, another list.
        key={chosenCity}
        title={isStart ? '出发地' : '目的地'}
        placeholder={isStart ? '输入出发地' : '输入终点'}
        rows={
          isStart
            ? async () => {
                const reply = await store.fetch_address()
                // Five places found become three, two stay two. A failed reply has no list to cut
                // and goes on unchanged.
                return reply.ok ? { ...reply, value: reply.value.slice(0, 3) } : reply
              }
            : undefined
        }
        autoFocus={!isStart}
        search={store.fetch_search_address}
        keyOf={keyOf}
        textOf={({ Address }) => Address}
        noteOf={({ AddressDetail }) => AddressDetail}
        kindOf={distanceOf}
        header={
          <>
            <div className={styles.city}>
              {city}
              <Button kind="link" onClick={() => setCityOpen(true)}>
                切换城市
              </Button>
            </div>
            {historys.length > 0 && (
              <section aria-label="历史搜索记录">
                <div className={styles.heading}>
                  <h2>历史搜索记录</h2>
                  <Button kind="link" onClick={store.clearHistory}>
                    清空历史记录
                  </Button>
                </div>
                {historys.map((place) => (
                  <PickerRow
                    key={keyOf(place)}
                    text={place.Address}
                    note={place.AddressDetail}
                    word=""
                    isChosen={false}
                    onChoose={() => choose(place)}
                  />
                ))}
              </section>
            )}
            {isStart && (
              <div className={styles.heading}>
                <h2>附近上车点</h2>
              </div>
            )}
          </>
        }
        onChange={(place) => {
          store.remember(place)
          choose(place)
        }}
        onClose={onBack}
      />
      {isCityOpen && (
        <CarCity city={city} locationCity={locationCity} onClick={store.turnTo} onBack={() => setCityOpen(false)} />
      )}
    </>
  )
})
