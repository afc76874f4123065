import { storage } from '~/platform/storage'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { globalData } from '~/services/trains/globalData'
import { qlpws } from '~/services/trains/trains'

/** A station: its city, code, name and pinyin. */
export interface StationMatch {
  cn: string
  c: string
  n: string
  py: string
}

export interface StationHistoryEntry {
  station: string
  cityName: string
}

export const withoutCitySuffix = (name: string): string => name.replace(/市$/, '')

/** Whether a typed text means a station. Capitals count, and a city may be written with its "市". */
export function isStationMatch({ cn, n, py, c }: StationMatch, text: string): boolean {
  const word = withoutCitySuffix(text)
  return [cn, n, py, c].some((field) => field.includes(word))
}

let stations: Promise<Reply<StationMatch[]>> | undefined

/** The railway's stations, the popular cities and the stations chosen before. */
export const trainCityStore = {
  /** All stations, asked for once in a document, unless that fails. */
  stations(): Promise<Reply<StationMatch[]>> {
    stations ??= qlpws.api.dest.districtTrainStation({}).then((reply) => {
      if (!reply.ok) stations = undefined
      return mapReply(reply, ({ TrainStations }) =>
        (TrainStations ?? [])
          .filter(({ StationCName }) => StationCName)
          .map(({ CityName, StationCode, StationCName: n, Pinyin }) => ({
            cn: CityName || n,
            c: StationCode ?? '',
            n,
            py: Pinyin ?? '',
          })),
      )
    })
    return stations
  },

  search_city: async (text: string): Promise<Reply<StationMatch[]>> =>
    mapReply(await trainCityStore.stations(), (all) => all.filter((station) => isStationMatch(station, text))),

  /** The popular cities, asked for once on a device. */
  async fetch_hot_citys(): Promise<Reply<{ Name: string }[]>> {
    const kept = storage.getList<{ Name: string }>(globalData.HOTCITY, { Name: '' })
    if (kept.length > 0) return answered(kept)
    const reply = await trainCityStore.get_cityHot()
    if (reply.ok) storage.keep(globalData.HOTCITY, reply.value)
    return reply
  },

  get_cityHot: async (): Promise<Reply<{ Name: string }[]>> =>
    mapReply(
      await qlpws.api.dest.cityByCountryCode({ pageCount: 1, pageSize: 20, name: '', isInternal: true }),
      ({ HotCityList }) => (HotCityList ?? []).filter(({ Name }) => Name),
    ),

  history: (): StationHistoryEntry[] => storage.getList(globalData.SEARCHHISTORY, { station: '', cityName: '' }),

  /** Keeps a chosen station: the last ten, the newest first. */
  remember(entry: StationHistoryEntry): void {
    const others = trainCityStore.history().filter(({ station }) => station !== entry.station)
    storage.keep(globalData.SEARCHHISTORY, [entry, ...others].slice(0, 10))
  },

  clearHistory: (): void => storage.keep(globalData.SEARCHHISTORY, []),
}
