/*
 * Draws the flight search form and turns taps into calls on the page and its store. The store
 * holds the trip, cabin and travellers; the page holds the airline, the direct-flight choice, the
 * calendar and the search itself. Store actions such as `addLeg` are passed on bare, which works
 * because the store binds its methods. As observers, the components redraw when the values they
 * read change, so rows come and go with the trip.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CitySearch } from '~/components/booking/search/CitySearch'
import { SearchPanel, SearchRows } from '~/components/booking/search/SearchPanel'
import { TravellerItem } from '~/components/booking/search/TravellerItem'
import { Button } from '~/components/kit/buttons/Button'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AirlineComList } from '~/components/places/AirlineComList'
import { TicketType } from '~/services/codes/flightTrips'
import type { FlightIndex } from './FlightIndex'
import styles from './flightIndex.module.css'

interface SearchFormProps {
  page: FlightIndex
}

/**
 * The index of a tab is used as the trip type, so the order has to stay 0 one way, 1 return, 2
 * several legs.
 */
const tripTypes = [{ title: '单程' }, { title: '往返' }, { title: '多程' }]

/** Searches abroad may be limited to one airline. */
const AirlineRow = observer(({ page: { airline, setAirline } }: SearchFormProps) => {
  // Only the open state of the list lives here. The airline is kept by the page, and while one is
  // set its row offers the clear button instead of opening the list.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      {airline ? (
        <InfoItem label="航空公司">
          {`${airline.n}(${airline.c})`}
          <IconButton icon="clear" size={16} label="清除航空公司" onClick={() => setAirline()} />
        </InfoItem>
      ) : (
        <InfoItem label="航空公司" placeholder="不限" isEditing onClick={() => setOpen(true)} />
      )}
      {isOpen && <AirlineComList onChange={setAirline} onBack={() => setOpen(false)} />}
    </>
  )
})

export const SearchForm = observer(({ page }: SearchFormProps) => {
  const { store, basis, toChange } = page
  // The store replaces `request` as a whole on every change, so reading it during drawing is
  // enough to follow the form.
  const { tripType, berthType, isPrivate, allowedCities } = store.request
  // The airline cannot be chosen for a change: it says itself to which flights its tickets can be changed.
  const canLimit = store.ticketType === TicketType.International && !toChange
  // Legs have no identity but their place, so the place serves as key and as the `position` by
  // which `CitySearch` addresses the store. A return trip has a `legCount` of 1 and shows one row
  // of cities. If a trip A-B, B-C gets an arrival abroad, `ticketType` turns to 1: the airline and
  // direct-flight rows appear and the cabin list loses ALL.
  return (
    <SearchPanel
      basis={basis}
      caption={page.caption}
      submitText={isPrivate ? '因私出行' : '因公出行'}
      onSubmit={page.search}
    >
      {!toChange && (
        <ButtonBar
          plain
          className={styles.kinds}
          tabs={tripTypes}
          activeTab={tripType}
          onTabClick={(index) => store.setTripType(index as 0 | 1 | 2)}
        />
      )}
      {Array.from({ length: store.legCount }, (_, leg) => (
        <CitySearch
          key={leg}
          store={store}
          position={leg}
          isEditing={basis.canEditCities}
          disableSwap={toChange}
          validateCities={basis.validateCities}
          allowedCities={allowedCities}
          onCalendarClick={page.openCalendar}
        />
      ))}
      {page.canAddLeg && (
        <Button kind="link" className={styles.add} onClick={store.addLeg}>
          <Iconfont icon="plus-circle" size={18} />
          添加航程
        </Button>
      )}
      <SearchRows>
        {basis.isFree && !isPrivate && <TravellerItem travellers={store.travellers} productType={store.ticketType} />}
        {!toChange && (
          <PickerItem
            label="舱位"
            range={store.cabinVal}
            value={berthType}
            onChange={({ value }) => store.setBerthType(value)}
          />
        )}
        {canLimit && <AirlineRow page={page} />}
        {canLimit && (
          <div className={styles.direct}>
            <CheckBox checked={page.isDirect} label="仅看直飞" onChange={page.toggleDirect} />
          </div>
        )}
      </SearchRows>
    </SearchPanel>
  )
})
