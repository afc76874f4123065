/*
 * Supplies the lists shown around the catalogue's products, and the cities near a place with their
 * lowest prices. The three lists share one stored record, valid for one company and one day; a
 * load looks there first and asks the backend only when its list is missing or empty. The cities
 * are not stored: each call of `district` asks for them and then for the price of each.
 */
import type { Position } from '~/platform/host'
import { type Sample, storage } from '~/platform/storage'
import { ProductCategory } from '~/services/codes/productCategory'
import { Asked } from '~/services/core/async/Asked'
import { answered, mapReply, type Reply } from '~/services/core/backend/reply'
import { type Day, toDay } from '~/services/core/values/dates'
import type { CatalogCategory, ProductDest } from '~/services/methods/travel'
import { catalogOwner, TourInfo } from './tours'

interface TravelCatalogLists {
  categoryData: CatalogCategory[]
  productDests: ProductDest[]
  labels: { ID: number; Name: string }[]
}

export interface SurroundingDistrict {
  DistrictCode: string
  DistrictName: string
  ImageFileName?: string
  /** The price of the city's cheapest product; missing where there is no product. */
  Price?: number
}

const KEY = 'categoryskey'
/**
 * `company` and `day` cover the whole record, so when either changes all three lists lapse
 * together.
 */
type Kept = Partial<TravelCatalogLists> & { company?: string; day?: Day }

export const ALL_CATEGORIES: CatalogCategory = { ID: -1, CName: '全部', ParentID: ProductCategory.Tour }

const samples: Sample<TravelCatalogLists> = {
  categoryData: [{ CName: '' }],
  productDests: [{ CityName: '' }],
  labels: [{ Name: '' }],
}

/**
 * Returns the stored record only if both company and day match, otherwise a fresh one without
 * lists. Spreading the result before a write therefore never carries over lists of yesterday or of
 * another company.
 */
function keptFor(company: string, sample: Sample<Kept> = {}): Kept {
  const kept = storage.get<Kept>(KEY, sample)
  const day = toDay()
  return kept?.company === company && kept.day === day ? kept : { company, day }
}

/** A list that the device keeps for the day, or until somebody of another company asks for it. */
function keptList<K extends keyof TravelCatalogLists>(name: K, ask: () => Promise<Reply<TravelCatalogLists[K]>>) {
  return new Asked<TravelCatalogLists[K]>(async () => {
    const company = catalogOwner().PSPOwnerCode
    const list = keptFor(company, { [name]: samples[name] })[name] as TravelCatalogLists[K] | undefined
    if (list?.length) return answered(list)
    // The record is read again once the answer is here: another list may have been stored
    // meanwhile, and writing back a copy read earlier would erase it.
    const reply = await ask()
    // An empty list may be a mishap: kept, it would stay.
    if (reply.ok && reply.value.length > 0) storage.keep(KEY, { ...keptFor(company), [name]: reply.value })
    return reply
  })
}

const defaultLocation = { latitude: 23.1292, longitude: 113.264, districtName: '广州' }

/** What the catalogue shows around its products. A page loads only the lists that it shows. */
export const commonStore = {
  categoryData: keptList('categoryData', async () =>
    mapReply(await TourInfo.getCategories(catalogOwner()), ({ CategoryList }) => CategoryList ?? []),
  ),
  productDests: keptList('productDests', async () =>
    mapReply(await TourInfo.getDestinations(catalogOwner()), ({ ProductDests }) => ProductDests ?? []),
  ),
  labels: keptList('labels', async () =>
    mapReply(await TourInfo.getLabels({}), ({ LabelMTRList }) => LabelMTRList ?? []),
  ),

  defaultLocation,

  /** The cities around one, or around a position. */
  async district(around: string | Position = defaultLocation): Promise<Reply<SurroundingDistrict[]>> {
    const centre =
      typeof around === 'string' ? { districtCode: around } : { Latitude: around.latitude, Longitude: around.longitude }
    const reply = await TourInfo.getSurroundings({ ...centre, DistanceMile: 1000, TopN: 6 })
    if (!reply.ok) return reply
    // The prices are asked for side by side, one request per city, and `Promise.all` keeps the
    // order of the cities.
    const priced = (reply.value.SurroundingDistricts ?? []).map(async (district) => ({
      ...district,
      Price: await priceByDistrict(district.DistrictCode),
    }))
    return answered(await Promise.all(priced))
  },
}

/**
 * A refused request and an empty answer both give undefined, so one city without a price does not
 * spoil the whole list.
 */
async function priceByDistrict(DistrictCodes: string): Promise<number | undefined> {
  const reply = await TourInfo.priceByDistrict({ DistrictCodes })
  return reply.ok ? reply.value.DistrictList?.[0]?.LowestPrice : undefined
}
