/*
 * Draws the screen on which a destination is chosen: a list picker whose search goes to a
 * DestinationSearchStore, with groups of ready offers as its header. The store lives as long as
 * the mounted picker and is loaded in an effect. Both paths of a choice end in take, which reports
 * the city and then saves it to the history. Offers from the header pass through choose, which
 * asks the owner to close first, while the list picker has onBack as its own way to close.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { RowGroups } from '~/components/kit/pickers/RowGroups'
import type { DestinationCity } from '~/services/places/DestinationCity'
import type { DestinationType } from '~/services/places/hotCities'
import { typeName } from '~/services/places/typeName'
import styles from './CityPicker.module.css'
import { DestinationSearchStore } from './DestinationSearchStore'

export interface CityListProps {
  type?: DestinationType
  title?: string
  /** Where an approved application leads: offered first. */
  businessCities?: readonly DestinationCity[]
  /** Called after the picker has asked its owner to close it. */
  onChange: (city: DestinationCity) => void
  onBack: () => void
}

/**
 * One city can have many places and hotels, so the city code alone would not tell the rows apart.
 * Missing parts stay as empty places: a city with nothing but the code BJS gives "BJS,,,,".
 */
const keyOf = ({ cityCode, airportCode, LocationID, HotelCode, row1 }: DestinationCity) =>
  [cityCode, airportCode, LocationID, HotelCode, row1].join()

/** The city, and the place in it that was meant. */
function nameOf({ cityName, address, RegionName, LocationName, HotelName }: DestinationCity): string {
  // The first field that is neither null nor undefined counts, even an empty one. The city's name
  // and then a leading 市 are cut off: for 北京 the address 北京市朝阳区 becomes 朝阳区 and the result 北京.朝阳区.
  // If nothing remains, the city stands alone.
  const place = (address ?? RegionName ?? LocationName ?? HotelName)?.replace(cityName, '').replace(/^市/, '')
  return place ? `${cityName}.${place}` : cityName
}

export default observer(({ type = 'flight', title = '城市列表', businessCities, onChange, onBack }: CityListProps) => {
  // Only the type of the first drawing reaches the store; for another type the picker has to be
  // mounted anew.
  const [store] = useState(() => new DestinationSearchStore(type))
  // The store binds its methods, so load can be passed without a wrapper, and it returns nothing
  // that React could take for a cleanup.
  useEffect(store.load, [store])
  const [tab, setTab] = useState(0)
  // Where the store has no cities abroad no tabs are drawn, so the tab stays 0 and the domestic
  // rows are shown.
  const hot = tab === 0 ? store.domestic : store.intl
  const { currentPosition, state, getCurrentPosition } = store.position

  function take(city: DestinationCity): void {
    onChange(city)
    store.saveHistory(city)
  }
  function choose(city: DestinationCity): void {
    onBack()
    take(city)
  }

  // A tap chooses the position once it is known and otherwise asks for it again. Only hotels show
  // this button, the one type for which load asks for the position.
  const position = (
    <button
      type="button"
      className={styles.position}
      onClick={() => (currentPosition ? choose(currentPosition) : getCurrentPosition())}
    >
      <Iconfont icon="locate" size={18} color="var(--blue)" />
      {currentPosition?.address ?? (state === 'failed' ? '定位失败，点击重试' : '定位中...')}
    </button>
  )

  return (
    <ListPicker
      title={title}
      placeholder="北京 / beijing / bj / bjs"
      search={store.search}
      keyOf={keyOf}
      textOf={({ row1 = '' }) => row1}
      noteOf={({ row2 }) => row2}
      kindOf={(city) => (city.type === 'Hotel' ? undefined : typeName[city.type ?? ''])}
      header={
        <RowGroups
          groups={[
            { title: '出差目的地', rows: businessCities ?? [] },
            { title: '当前位置', rows: [], header: type === 'hotel' && position },
            { title: '最近使用', rows: store.history, onClear: store.clearHistory },
            {
              title: '热门城市',
              rows: hot.rows,
              header: (
                <>
                  {store.hasIntl && (
                    <ButtonBar
                      plain
                      className={styles.tabs}
                      tabs={[{ title: '国内城市' }, { title: '国外城市/港澳台' }]}
                      activeTab={tab}
                      onTabClick={setTab}
                    />
                  )}
                  {hot.state === 'loading' && <Loading />}
                  {hot.state === 'failed' && <FailedState text={hot.message} onRetry={hot.retry} />}
                </>
              ),
            },
          ]}
          keyOf={keyOf}
          textOf={nameOf}
          isChosen={() => false}
          onChoose={choose}
        />
      }
      onChange={take}
      onClose={onBack}
    />
  )
})
