/*
 * Checks the nightly prices of a room rate, and the stars of its hotel, against a traveller's
 * policy. For each night breachesOf asks seasonLimit first and falls back to cityLimit; zero means
 * no limit throughout. Nights above their limit end up in at most one violation for ordinary
 * nights and one for the high season, and the stars may add another.
 */
import type { HotelRate } from '~/services/methods/hotels'
import type { HotelPolicyRules, HotelSeasonPolicyRules, PolicyContent } from '~/services/methods/policy'
import { DAY, readTime } from '../values/clock'
import type { Hotel, RoomRate } from './hotels'
import { type City, destinationCode } from './places'

type Violation = NonNullable<HotelRate['PolicyViolations']>[number]

function cityLimit({ ConfigCityPriceLimits = [], OtherCityPriceLimit }: HotelPolicyRules, city: City): number {
  for (const { Price, Cities } of ConfigCityPriceLimits ?? []) {
    // The first group that lists the city by code or name decides, and the city's own price goes
    // before the group's. With neither, the result is 0, not the price for other cities.
    const own = Cities?.find(({ Code, Name }) => Code === destinationCode(city) || Name === city.name)
    if (own) return Number(own.Price ?? Price ?? 0)
  }
  return Number(OtherCityPriceLimit ?? 0)
}

/** The limit of a night by area and season: dates and months of the high season have their own. */
function seasonLimit({ DistrictAreas = [] }: HotelSeasonPolicyRules, city: City, day: string) {
  const area =
    DistrictAreas?.find(({ DistrictAreaNr }) => (DistrictAreaNr ?? []).some(({ Name }) => Name === city.name)) ??
    DistrictAreas?.find(({ IsOtherPriceLimit }) => IsOtherPriceLimit)
  const { HotDate = [], HotMonth = [], PriceLimit = 0 } = area?.HotDateLimit ?? {}
  // A high season without a price above zero is ignored, so a peak night has a limit of its own.
  // Both ends of a range belong to it.
  const isPeak =
    PriceLimit > 0 &&
    ((HotDate ?? []).some(({ StartDate, EndDate }) => day >= StartDate.slice(0, 10) && day <= EndDate.slice(0, 10)) ||
      (HotMonth ?? []).includes(Number(day.slice(5, 7))))
  return { isPeak, limit: isPeak ? PriceLimit : (area?.PriceLimit ?? 0), stars: area?.Stars?.[0] ?? 0 }
}

/** Days that follow each other, in runs. */
function runsOf(days: string[]): string[][] {
  const runs: string[][] = []
  for (const day of days) {
    const run = runs.at(-1)
    // Relies on ascending days: 05-01, 05-02 and 05-04 give two runs, the second with 05-04 alone.
    if (run && readTime(day) - readTime(run.at(-1)) === DAY) run.push(day)
    else runs.push([day])
  }
  return runs
}

export interface RateBreach {
  violations: Violation[]
  /** Why a night breaks the policy, by day. */
  nights: Map<string, string>
}

/** What a rate breaks of a traveller's policy. */
export function breachesOf(policy: PolicyContent, { hotel, nights }: RoomRate): RateBreach {
  const { PolicyHotel, PolicyHotelV2 } = policy
  const limits = nights.map(({ day, price }) => {
    const season = PolicyHotelV2 && seasonLimit(PolicyHotelV2, hotel.city, day)
    // A season limit of 0 also leads to the city limit. With a limit of 500, a night at 620
    // exceeds it by 120.
    const limit = season?.limit || (PolicyHotel ? cityLimit(PolicyHotel, hotel.city) : 0)
    return { day, limit, isPeak: Boolean(season?.isPeak), excess: limit > 0 ? Math.max(0, price - limit) : 0 }
  })
  const over = limits.filter(({ excess }) => excess > 0)
  const violations: Violation[] = []
  for (const isPeak of [false, true]) {
    const found = over.filter((night) => night.isPeak === isPeak)
    const [first] = found
    if (!first) continue
    // Within one group all nights share the same limit, as city and policy do not change, so the
    // first night's speaks for all. The excess is for one room.
    violations.push({
      ViolationReason: `${isPeak ? '旺季' : ''}价格超过差标，最高${first.limit}元/间/夜`,
      PriceLimit: first.limit,
      ...(isPeak ? { InRange: runsOf(found.map(({ day }) => day)) } : { OutOfRange: true }),
      Excess: found.reduce((sum, { excess }) => sum + excess, 0),
    })
  }
  const stars = starLimit(policy, hotel)
  if (stars > 0 && hotel.stars > stars)
    violations.push({ ViolationReason: `酒店星级超过差标，最高${stars}星级`, PriceLimit: 0, Excess: 0 })
  return {
    violations,
    nights: new Map(over.map(({ day, limit }) => [day, `最高${limit}元/间/夜`])),
  }
}

/**
 * Stars do not depend on the season, so an empty day will do: it lies in no date range.
 */
const starLimit = ({ PolicyHotel, PolicyHotelV2 }: PolicyContent, { city }: Hotel): number =>
  (PolicyHotelV2 && seasonLimit(PolicyHotelV2, city, '').stars) || Number(PolicyHotel?.StarLimit ?? 0)
