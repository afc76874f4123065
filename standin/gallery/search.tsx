/*
 * Builds the gallery page for the search form parts: traveller, cities, filters, banner and hotel
 * map. Fixed requests in `searches` are turned into one `Leg` per departure, and each `Leg` gives
 * `CitySearch` a small store backed by React state. The filter samples work from `groups`, which
 * describes the options, and `chosen`, which holds the picked values by set key. `Search` owns
 * that choice, the sort position and whether the map is open.
 */
import { useState } from 'react'
import { CitySearch, type FlightLegs } from '~/components/booking/search/CitySearch'
import { TravellerChoice } from '~/components/booking/search/TravellerChoice'
import { TravellerItem } from '~/components/booking/search/TravellerItem'
import { TravelNatureItem } from '~/components/booking/search/TravelNatureItem'
import { HotelMap } from '~/components/hotels/HotelMap'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import type { FilterChoice, FilterGroup } from '~/components/kit/filters/FilterSelection'
import { FliterItem } from '~/components/kit/filters/FliterItem'
import { FliterTabBar } from '~/components/kit/filters/FliterTabBar'
import { Banner } from '~/components/shell/Banner'
import { settings } from '~/platform/settings'
import type { AccountRecord } from '~/services/methods/account'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { Row, Sample } from './frame/Sample'

const city = (cityCode: string, cityName: string): DestinationCity => ({ cityCode, cityName, isDomestic: true })
/**
 * The cast lets two fields pass for a whole account record, so the others are undefined at run
 * time. The object is made once when the module loads and keeps its state when the page is left
 * and mounted again.
 */
const travellers = new TravellerChoice({ EmpCode: 'P1', EmpName: '周砚青' } as AccountRecord)
/**
 * The length of `departures` decides how many legs are drawn, not the number of dates: the return
 * trip has two dates but one leg. In the last request the second leg has a departure and no
 * arrival, which shows a half-filled row.
 */
const searches: Record<string, FlightLegs['request']> = {
  'One way': {
    tripType: 0,
    departures: [city('BJS', '北京')],
    arrivals: [city('SHA', '上海')],
    departureDates: ['2027-03-18'],
  },
  'There and back, long names': {
    tripType: 1,
    departures: [city('BUE', '布宜诺斯艾利斯')],
    arrivals: [city('URC', '乌鲁木齐')],
    departureDates: ['2027-03-18', '2027-03-21'],
  },
  'Several legs': {
    tripType: 2,
    departures: [city('BJS', '北京'), city('SHA', '上海')],
    arrivals: [city('SHA', '上海')],
    departureDates: ['2027-03-18', '2027-03-21'],
  },
}

/**
 * Each `Leg` keeps a request of its own. With several legs, a city changed in one row does not
 * show up in the other.
 */
function Leg({ request: given, leg }: { request: FlightLegs['request']; leg: number }) {
  // `given` counts only at the first render; later changes come from the store's setters.
  const [request, setRequest] = useState(given)
  // Fresh copies on every render let the setter below write by index without changing the arrays
  // that are held in state or in `searches`.
  const [departures, arrivals] = [[...request.departures], [...request.arrivals]]
  const store: FlightLegs = {
    request,
    // Sets either end in spite of its name: side 0 is the departure, anything else the arrival.
    // For index 1 and side 1 in the request with several legs, the arrivals grow from one city to
    // two, filling the empty place.
    setDepartures(index, side, chosen) {
      const cities = side === 0 ? departures : arrivals
      cities[index] = chosen
      // Needs a new object, since React skips the render when it gets the same reference.
      setRequest({ ...request, departures, arrivals })
    },
    // Exchanges the complete lists, not one leg's pair. 北京 to 上海 becomes 上海 to 北京.
    swapCities: () => setRequest({ ...request, departures: arrivals, arrivals: departures }),
    // The number of rows comes from `searches`, outside this component, so there is nothing to
    // remove here.
    removeLeg: () => {},
  }
  // The check accepts any cities and the calendar click does nothing, so the dates stay as given.
  return <CitySearch store={store} position={leg} validateCities={() => true} onCalendarClick={() => {}} />
}

const periods = ['上午（06:00-12:00）', '下午（12:00-18:00）', '夜晚（18:00-24:00）', '凌晨（00:00-06:00）']
/**
 * The label doubles as the value, so a choice among these options holds the displayed text itself.
 * Changing a text in `periods` changes the stored value too.
 */
const option = (label: string) => ({ label, value: label })
/**
 * Host, code and ending are joined without a separator: for CA the address is the host followed
 * directly by `CA.png`.
 */
const airline = (value: string, label: string) => ({ value, label, icon: `${settings.airlineLogoHost}${value}.png` })
/**
 * Choices are stored under the `key` of a set, so keys must be unique across all groups. `leave`
 * and `arrive` offer identical options and are told apart by key alone.
 */
const groups: FilterGroup[] = [
  {
    label: '起抵时间',
    sets: [
      { key: 'leave', label: '出发时间', options: periods.map(option) },
      { key: 'arrive', label: '抵达时间', options: periods.map(option) },
    ],
  },
  { label: '机场', sets: [{ key: 'airport', label: '出发机场', options: [option('北京首都国际机场')] }] },
  {
    label: '航空公司',
    sets: [{ key: 'airline', options: [airline('CA', '中国国航'), airline('MU', '东方航空')] }],
  },
]

/**
 * `as const` keeps the icon names as literal types instead of widening them to plain strings.
 */
const sorts = [
  { title: '价格高-低', icon: 'price-descending' },
  { title: '价格低-高', icon: 'price-ascending' },
  { title: '时间高-低', icon: 'clock' },
  { title: '时间低-高', icon: 'clock' },
] as const

export default function Search() {
  // Starting values must equal option values: the full text for a period, the code for an airline.
  // Both filter samples share this state, so a choice made in one appears in the other. The empty
  // fallback only satisfies the type, as the first period exists.
  const [chosen, setChosen] = useState<FilterChoice>({ leave: [periods[0] ?? ''], airline: ['MU'] })
  // An index into `sorts`, so 1 starts with 价格低-高. Comparing it with each entry's index marks
  // exactly one as active.
  const [sort, setSort] = useState(1)
  // The map is mounted only while this is true, so each opening starts a new `HotelMap`.
  const [isMapOpen, setMapOpen] = useState(false)
  return (
    <>
      <Sample name="TravelNatureItem: for who may book on business and privately" bare>
        <TravelNatureItem />
      </Sample>
      <Sample name="TravellerItem" bare>
        <Card rows>
          <TravellerItem travellers={travellers} productType={0} />
        </Card>
      </Sample>
      <Sample name="Banner: the company's picture, or the one that always stands there" bare>
        <Banner panel={48} standard={`${settings.imageDomain}flight_banner.jpg`} />
      </Sample>
      {Object.entries(searches).map(([name, request]) => (
        <Sample key={name} name={`CitySearch: ${name}`} bare>
          <Card>
            {request.departures.map((_, leg) => (
              <Leg key={leg} request={request} leg={leg} />
            ))}
          </Card>
        </Sample>
      ))}
      <Sample name="FliterItem" bare>
        <FliterItem
          sorts={sorts.map((entry, index) => ({ ...entry, active: index === sort }))}
          onSort={setSort}
          condition={groups}
          chosen={chosen}
          onChange={setChosen}
        />
      </Sample>
      <Sample name="HotelMap">
        <Row>
          <Button kind="row-second" onClick={() => setMapOpen(true)}>
            查看地图
          </Button>
        </Row>
        {isMapOpen && (
          <HotelMap
            info={{ Latitude: 31.2, Longitude: 121.44, HotelName: '澄砚国际大酒店（上海<静安>店）' }}
            onClose={() => setMapOpen(false)}
          />
        )}
      </Sample>
      <Sample name="FliterTabBar" bare>
        <FliterTabBar
          tabs={[
            { title: '从晚到早', icon: 'clock', onClick: () => {} },
            { title: '从低到高', icon: 'price-ascending', active: true, onClick: () => {} },
          ]}
          condition={groups}
          chosen={chosen}
          onChange={setChosen}
        />
      </Sample>
    </>
  )
}
