/*
 * Reads the current search from the store and opens one popup for the city, the days or the
 * keyword. A choice goes to the page model, and the new request comes back through the observer.
 * Clearing the keyword needs no popup and goes straight to the store.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { HotelsKeyWords } from '~/components/hotels/search/HotelsKeyWords'
import { StayCalendar } from '~/components/hotels/search/StayCalendar'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { CityList } from '~/components/places/CityList'
import { arrivalDay, nightsOf } from '~/services/hotels/search/stay'
import type { HotelList } from './HotelList'
import styles from './SearchHead.module.css'

/** Shows where, when and what is searched; each can be changed here. Inside another app the field is only outlined. */
export const SearchHead = observer(({ page, isEmbedded }: { page: HotelList; isEmbedded: boolean }) => {
  // One value for all three popups, so that two can never be open together; undefined means that
  // none is.
  const [popup, setPopup] = useState<'city' | 'days' | 'keyword'>()
  // The popup state is local, so the page model's handlers cannot close anything: a popup stays
  // until it calls this itself.
  const dismiss = () => setPopup(undefined)
  // The method can be taken off the store because List binds its methods. Called with an empty
  // choice it removes both the keyword and its filter, and the clear button goes with them.
  const { request, keyWords, setKeyword } = page.store
  // The code and the name of the city also go to the keyword popup, which thus searches in the
  // city that is shown here.
  const { CityCode, DistrictName, CurrentLocationName } = request
  // The first five characters of both dates are cut off, so that 2030-05-01 would read 05-01.
  return (
    <div className={styles.head}>
      <div className={classes(styles.field, isEmbedded && styles.embedded)}>
        <button type="button" className={styles.city} onClick={() => setPopup('city')}>
          <b>{DistrictName}</b>
          {CurrentLocationName && <small>{CurrentLocationName}</small>}
        </button>
        <button type="button" className={styles.days} onClick={() => setPopup('days')}>
          <span>
            住 <b>{arrivalDay(request).slice(5)}</b>
            <br />离 <b>{request.CheckOutDate.slice(5)}</b>
          </span>
          {nightsOf(request)}晚
        </button>
        <button type="button" className={styles.keyword} onClick={() => setPopup('keyword')}>
          <Iconfont icon="search" size={16} />
          <span className={classes(keyWords && styles.typed)}>{keyWords || '关键词/酒店名'}</span>
        </button>
        {keyWords && (
          <IconButton
            className={styles.clear}
            icon="clear"
            size={16}
            label="清除关键词"
            onClick={() => setKeyword({})}
          />
        )}
      </div>
      <button type="button" className={styles.map} onClick={page.openMap}>
        <Iconfont icon="keyword-district" size={20} />
        地图
      </button>
      {popup === 'city' && <CityList type="hotel" title="目的地" onChange={page.setCity} onBack={dismiss} />}
      {popup === 'days' && (
        <StayCalendar stay={request} businessInfo={page.trip.businessInfo} onChange={page.setDates} onClose={dismiss} />
      )}
      {popup === 'keyword' && (
        <HotelsKeyWords
          city={{ cityCode: CityCode, cityName: DistrictName }}
          onChange={page.setKeyword}
          onBack={dismiss}
        />
      )}
    </div>
  )
})
