/*
 * Draws the hotel search form and opens its popups. The search itself lives in the page's store,
 * so the rows read the request while rendering and the component keeps nothing but the name of the
 * open popup. A tap on a row sets that name, the matching popup hands its choice to the page or
 * the store, and dismiss clears the name again. Since the form is an observer, a changed request
 * redraws the rows without any copying back. Submitting goes straight to the page, which reads the
 * request on its own.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SearchPanel, SearchRows } from '~/components/booking/search/SearchPanel'
import { TravellerItem } from '~/components/booking/search/TravellerItem'
import { HotelsKeyWords } from '~/components/hotels/search/HotelsKeyWords'
import { StayCalendar } from '~/components/hotels/search/StayCalendar'
import { SmallHoursNote } from '~/components/kit/calendar/SmallHoursNote'
import { classes } from '~/components/kit/classes'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { CityList } from '~/components/places/CityList'
import { PolicyProduct } from '~/services/codes/policies'
import { formatTime } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import { arrivalDay, nightsOf, type Stay } from '~/services/hotels/search/stay'
import type { HotelIndex } from './HotelIndex'
import styles from './searchForm.module.css'

const RoomNumber = lazySheet(() => import('~/components/hotels/search/RoomNumber'))
/**
 * The module exports this sheet by name, so the loader wraps it in an object with a default
 * member, the shape that the plain import of RoomNumber already has.
 */
const DateSheet = lazySheet(async () => ({ default: (await import('~/components/kit/pickers/DateSheet')).DateSheet }))

/**
 * One half of the days row. Both values come from the same day string, so the date and the weekday
 * cannot disagree.
 */
const end = (label: string, day: string) => (
  <span className={styles.end}>
    <small>{label}</small>
    <span>
      <b>{formatTime(day, 'YYYY/MM/DD')}</b> {weekdayOf(day)}
    </span>
  </span>
)

/**
 * Shows both ends of the stay and the nights between them as one button. The arrival goes through
 * arrivalDay while the departure is CheckOutDate as it stands; keep that difference, because a
 * stay in the small hours has its own wording for both ends and an extra note below the button.
 */
const Days = ({ stay, onClick }: { stay: Stay; onClick: () => void }) => (
  <div>
    <button type="button" className={styles.days} onClick={onClick}>
      {end(stay.isSmallhours ? '今天凌晨入住' : '入住', arrivalDay(stay))}
      <span className={styles.nights}>共{nightsOf(stay)}晚</span>
      {end(stay.isSmallhours ? '今天中午离店' : '离店', stay.CheckOutDate)}
    </button>
    {stay.isSmallhours && <SmallHoursNote className={styles.note} />}
  </div>
)

export const SearchForm = observer(({ page }: { page: HotelIndex }) => {
  // One value instead of a flag for each popup, so two can never be open together. Undefined means
  // that none is. A popup is mounted when its name is set and unmounted by dismiss, so it starts
  // from the current request at each opening.
  const [popup, setPopup] = useState<'city' | 'days' | 'keyword' | 'rooms' | 'arrival'>()
  const dismiss = () => setPopup(undefined)
  const { store, basis, travellers } = page
  const { request, isPrivate } = store
  const { CityCode, DistrictName, CurrentLocationName } = request
  // An empty keyword shows the hint text and takes the clear button away.
  const { keyWords } = store.keyword
  // Some parts depend on the kind of trip. The caption needs a bound basis, the traveller row
  // needs a free basis and a trip that is not private, and the arrival row needs a stay in the
  // small hours. The arrival sheet ends at 06:00 and takes its lower limit from the store whenever
  // the form is drawn with the sheet open.
  return (
    <SearchPanel
      basis={basis}
      caption={basis.bound && `按出差申请单为${travellers.names}预订`}
      submitText={isPrivate ? '因私出行' : '因公出行'}
      onSubmit={page.pushToHotelList}
    >
      <SearchRows>
        <div className={styles.destination}>
          <button
            type="button"
            className={classes(styles.city, !DistrictName && styles.hint)}
            aria-label={DistrictName ? `目的地 ${DistrictName} ${CurrentLocationName ?? ''}` : undefined}
            disabled={!basis.canEditCities}
            onClick={() => setPopup('city')}
          >
            {DistrictName || '您出差的城市'}
            {CurrentLocationName && <small>,{CurrentLocationName}</small>}
          </button>
          <button type="button" className={styles.locate} onClick={page.locate}>
            <Iconfont icon="locate" size={20} />
            {page.position.positioning ? '定位中...' : '当前位置'}
          </button>
        </div>
        <Days stay={request} onClick={() => setPopup('days')} />
        <div className={styles.keyword}>
          <button type="button" className={classes(!keyWords && styles.hint)} onClick={() => setPopup('keyword')}>
            <Iconfont icon="search" size={18} color="var(--text-2)" />
            <span>{keyWords || '关键词/商圈/品牌/酒店名'}</span>
          </button>
          {keyWords && <IconButton icon="clear" size={16} label="清除关键词" onClick={store.clearKeyword} />}
        </div>
        <InfoItem
          isEditing
          label="每间入住人数/房间数"
          value={`${request.RoomCount}间.${request.Adult}成人`}
          onClick={() => setPopup('rooms')}
        />
        {request.isSmallhours && (
          <InfoItem
            isEditing
            label="预计到店"
            placeholder="请选择"
            value={store.arrivalTime}
            onClick={() => setPopup('arrival')}
          />
        )}
        {basis.isFree && !isPrivate && (
          <TravellerItem travellers={travellers} productType={PolicyProduct.Hotel} placeholder="请选择员工" />
        )}
      </SearchRows>
      {popup === 'city' && (
        <CityList
          type="hotel"
          title="目的地"
          businessCities={request.allowedCities}
          onChange={page.setCity}
          onBack={dismiss}
        />
      )}
      {popup === 'days' && (
        <StayCalendar stay={request} businessInfo={page.businessInfo} onChange={store.change} onClose={dismiss} />
      )}
      {popup === 'keyword' && (
        <HotelsKeyWords
          city={CityCode ? { cityCode: CityCode, cityName: DistrictName } : undefined}
          onChange={page.resetSearchReq}
          onBack={dismiss}
        />
      )}
      {popup === 'rooms' && <RoomNumber value={request} onConfirm={store.change} onClose={dismiss} />}
      {popup === 'arrival' && (
        <DateSheet
          title="预计到店"
          mode="time"
          value={store.arrivalTime}
          min={store.earliestArrival()}
          max="06:00"
          onChange={store.setArrivalTime}
          onClose={dismiss}
        />
      )}
    </SearchPanel>
  )
})
