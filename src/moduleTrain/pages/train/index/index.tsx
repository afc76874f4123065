import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { CityPair } from '~/components/booking/search/CityPair'
import { SearchPanel, SearchRows, SearchSkeleton } from '~/components/booking/search/SearchPanel'
import { TravellerItem } from '~/components/booking/search/TravellerItem'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { AskedView } from '~/components/kit/lists/AskedView'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { useModel } from '~/components/kit/useModel'
import { Banner } from '~/components/shell/Banner'
import { HOC } from '~/components/shell/HOC'
import { TrainCalendar } from '~/components/trains/search/TrainCalendar'
import { settings } from '~/platform/settings'
import { PolicyProduct } from '~/services/codes/policies'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { weekdayOf } from '~/services/core/values/weekdays'
import { type StationType, TrainIndex } from './TrainIndex'
import styles from './trainIndex.module.css'

const TrainCity = lazyPopup('出发城市', () => import('./TrainCity'))

const ends: [string, string] = ['出发城市', '到达城市']

const SearchForm = observer(({ page }: { page: TrainIndex }) => {
  const [side, setSide] = useState<StationType>()
  const [isDating, setDating] = useState(false)
  const { filter, login } = page
  const { travel_time, minDate, maxDate, isChange } = filter
  return (
    <SearchPanel basis={page.basis} caption={page.caption} submitText="搜索" onSubmit={page.handleSearch}>
      <SearchRows>
        <div className={styles.stations}>
          <CityPair
            labels={ends}
            departure={filter.from_station}
            arrival={filter.arrive_station}
            canSwap={!isChange}
            onDeparture={() => setSide(0)}
            onArrival={() => setSide(1)}
            onSwap={page.swap}
          />
        </div>
        <InfoItem label="出发日期" isEditing onClick={() => setDating(true)}>
          <span className={styles.date}>
            <b>{travel_time}</b> {weekdayOf(travel_time)}
          </span>
        </InfoItem>
        {page.hasTravellerRow && <TravellerItem travellers={page.travellers} productType={PolicyProduct.Train} />}
        <div className={styles.kinds}>
          <CheckBox checked={filter.ordinaryTrain} label="普通列车" onChange={() => page.toggleKind('ordinaryTrain')} />
          <CheckBox
            checked={filter.advancedTrain}
            label="高铁/动车"
            onChange={() => page.toggleKind('advancedTrain')}
          />
        </div>
      </SearchRows>
      {login.state === 'failed' && <Tips tone="red" text={login.message} onRetry={login.load} />}
      {side !== undefined && (
        <TrainCity
          title={ends[side]}
          {...page.boundsOf(side)}
          onClick={(entry) => page.setStation(side, entry)}
          onBack={() => setSide(undefined)}
        />
      )}
      {isDating && (
        <TrainCalendar
          {...{ minDate, maxDate, isChange }}
          activeDate={travel_time}
          onClick={({ date }) => page.setDate(date)}
          onClose={() => setDating(false)}
        />
      )}
    </SearchPanel>
  )
})

export default HOC()(function TrainSearch() {
  const user = useUser()
  const page = useModel(
    () => new TrainIndex(user),
    (made) => made.load(),
  )
  useEffect(() => QlpTrack('火车票'), [])
  return (
    <Page>
      <Navbar>火车票</Navbar>
      <Banner standard={`${settings.imageDomain}train_banner.jpg`} />
      <AskedView asked={page.opening} placeholder={<SearchSkeleton />}>
        {() => <SearchForm page={page} />}
      </AskedView>
    </Page>
  )
})
