import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { RowGroups } from '~/components/kit/pickers/RowGroups'
import { Asked } from '~/services/core/async/Asked'
import { hasRight } from '~/services/core/session/permissions'
import {
  isStationMatch,
  type StationHistoryEntry,
  type StationMatch,
  trainCityStore,
  withoutCitySuffix,
} from '~/services/trains/search/trainCityStore'

interface TrainCityProps {
  title: string
  /**
   * The city whose stations are listed in place of history and popular cities, where an application or a ticket binds
   * the search.
   */
  start?: string
  /** The cities that the application allows; without one every city can be searched for. */
  cities?: readonly string[]
  /** Called after the picker has asked its owner to close it. */
  onClick: (entry: StationHistoryEntry) => void
  onBack: () => void
}

const asStation = (n: string, cn = n): StationMatch => ({ n, cn, c: '', py: '' })

/** Chooses a station, or a city for all its stations. */
export default observer(function TrainCity({ title, start, cities, onClick, onBack }: TrainCityProps) {
  const [history, setHistory] = useState(trainCityStore.history)
  const [hot] = useState(() => new Asked(trainCityStore.fetch_hot_citys))
  const [listed, setListed] = useState(start)
  useEffect(() => {
    if (!start) void hot.load()
  }, [hot, start])

  const groups = [
    {
      title: '历史记录',
      rows: history.map(({ station, cityName }) => asStation(station, cityName)),
      onClear: () => {
        trainCityStore.clearHistory()
        setHistory([])
      },
    },
    {
      title: '热门城市',
      rows: hot.value?.map(({ Name }) => asStation(Name)) ?? [],
      header:
        hot.state === 'failed' ? <FailedState text={hot.message} onRetry={hot.load} /> : !hot.value && <Loading />,
    },
  ]
  const tabs = cities && !hasRight('BusinessTripOrder_PersonAndTripRedirect') && (
    <RowGroups
      groups={[{ title: '出差目的地', rows: cities }]}
      keyOf={String}
      textOf={String}
      isChosen={(city) => withoutCitySuffix(city) === listed}
      onChoose={(city) => setListed(withoutCitySuffix(city))}
    />
  )
  return (
    <ListPicker
      title={title}
      placeholder={listed ?? '北京 / beijing / bj / bjs'}
      isEditing={!cities}
      rows={trainCityStore.stations}
      keyOf={({ n }) => n}
      textOf={({ n }) => n}
      matches={isStationMatch}
      beforeTyping={(station) => listed !== undefined && isStationMatch(station, listed)}
      header={tabs}
      groups={start ? [] : groups}
      onChange={({ n: station, cn: cityName }) => {
        trainCityStore.remember({ station, cityName })
        onClick({ station, cityName })
      }}
      onClose={onBack}
    />
  )
})
