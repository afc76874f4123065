/*
 * Describes the filters that a bar can offer and translates what was chosen into the fields of a
 * query. getFlightCondition builds the groups from the lists in an answer; the chosen values come
 * back as strings under the same keys, and filterFields turns them into the query. Time ranges are
 * the one kind that changes shape on the way: period joins them to one string and ranges takes
 * them apart again.
 */
import { airlineLogo } from '~/components/flights/FlightLine'
import type { FilterChoice, FilterGroup, FilterOption } from '~/components/kit/filters/FilterSelection'
import type { SegmentPage, SegmentQuery } from '~/services/methods/flights'

/** What flights can be filtered by, named as the query names it. */
type FlightFilter =
  'DepatureTimeRanges' | 'ArrivalTimeRanges' | 'DepatureAirports' | 'ArrivalAirports' | 'Airlines' | 'AircraftLabels'

export type FlightFilterChoice = FilterChoice<FlightFilter>

/** What a search has found altogether, to choose among. */
type FlightChoices = Pick<
  SegmentPage,
  'AllAirlines' | 'AllDepatureAirports' | 'AllArrivalAirports' | 'AllAircraftLabels'
>

/**
 * The value is split at the hyphen by ranges later, so neither time may contain one.
 */
const period = (name: string, start: string, end: string): FilterOption => ({
  label: `${name}（${start}-${end}）`,
  value: `${start}-${end}`,
})
const periods = [
  period('上午', '06:00', '12:00'),
  period('下午', '12:00', '18:00'),
  period('夜晚', '18:00', '24:00'),
  period('凌晨', '00:00', '06:00'),
]

/**
 * Before the first answer there is no list, and the set gets no options.
 */
const airports = (found?: FlightChoices['AllArrivalAirports']): FilterOption[] =>
  (found ?? []).map(({ CName, Code }) => ({ label: CName, value: Code }))

export const getFlightCondition = (found: Partial<FlightChoices>): FilterGroup<FlightFilter>[] => [
  {
    label: '起抵时间',
    sets: [
      { key: 'DepatureTimeRanges', label: '出发时间', options: periods },
      { key: 'ArrivalTimeRanges', label: '抵达时间', options: periods },
    ],
  },
  {
    label: '机场',
    sets: [
      { key: 'DepatureAirports', label: '出发机场', options: airports(found.AllDepatureAirports) },
      { key: 'ArrivalAirports', label: '抵达机场', options: airports(found.AllArrivalAirports) },
    ],
  },
  {
    label: '航空公司',
    sets: [
      {
        key: 'Airlines',
        options: (found.AllAirlines ?? []).map(({ Name, Code }) => ({
          label: Name,
          value: Code,
          icon: airlineLogo(Code),
        })),
      },
    ],
  },
  {
    label: '机型',
    sets: [
      { key: 'AircraftLabels', options: (found.AllAircraftLabels ?? []).map((label) => ({ label, value: label })) },
    ],
  },
]

const ranges = (chosen: readonly string[] = []) =>
  chosen.map((range) => {
    // "06:00-12:00" becomes Start 06:00 and End 12:00; the defaults satisfy the type where a part
    // is missing.
    const [Start = '', End = ''] = range.split('-')
    return { Start, End }
  })

/** The choice as the backend takes it: an empty list restricts nothing. */
export const filterFields = (chosen: FlightFilterChoice): Required<Pick<SegmentQuery, FlightFilter>> => ({
  DepatureTimeRanges: ranges(chosen.DepatureTimeRanges),
  ArrivalTimeRanges: ranges(chosen.ArrivalTimeRanges),
  DepatureAirports: [...(chosen.DepatureAirports ?? [])],
  ArrivalAirports: [...(chosen.ArrivalAirports ?? [])],
  Airlines: [...(chosen.Airlines ?? [])],
  AircraftLabels: [...(chosen.AircraftLabels ?? [])],
})
