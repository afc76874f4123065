import { HotelOnMap } from '~/components/hotels/HotelMap'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { currentPage } from '~/platform/navigation'
import { parseJson } from '~/platform/request'
import styles from './map.module.css'

/** The hotel that the address describes, on a map. Anybody can write such an address. */
export default function OneHotelMap() {
  const { Latitude, Longitude, HotelName } = parseJson<Record<string, unknown>>(currentPage().query.info ?? '') ?? {}
  return (
    <Page>
      <Navbar>详情</Navbar>
      {typeof HotelName === 'string' && (
        <HotelOnMap
          className={styles.map}
          info={{ Latitude: Number(Latitude), Longitude: Number(Longitude), HotelName }}
        />
      )}
    </Page>
  )
}
