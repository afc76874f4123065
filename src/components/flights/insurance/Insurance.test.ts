/*
 * Runs `Insurance` against a backend held in memory: load the offers, tick some, then read the
 * offers and the booking lines. The small builders fill in just the fields that the class reads
 * and cast the rest away. `offers` condenses the state into plan codes with a tick mark, so one
 * comparison covers order, presence and choice.
 */
import { expect, test } from 'vitest'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { ConfiguredInsurance } from '~/services/methods/company'
import type { InsuranceRate } from '~/services/methods/insurance'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { Insurance } from './Insurance'
import type { InsuranceChoice } from './insuranceLines'

const flight = (DepartureDate: string, ArrivalDate: string) =>
  ({ AgencyCode: '1E', DepartureDate, ArrivalDate, Segment: { ClassAvail: [] as unknown } }) as FlightSelection
/**
 * Three hours across midnight count as one day of cover, since whole days between the times are
 * counted, plus one. The 26 hours of `long` give 1 + 1 = 2.
 */
const late = flight('2026-03-18 22:00:00', '2026-03-19 01:00:00')
const long = flight('2026-03-20 08:00:00', '2026-03-21 10:00:00')

const configured = (ProductCode: string, PlanCode: string, more: Partial<ConfiguredInsurance> = {}) =>
  ({ ProductCode, PlanCode, GDSCode: '1E', ProductPrice: 30, IfProductChecked: false, ...more }) as ConfiguredInsurance
/**
 * The cost is half the premium unless given, so a premium of 25 shows up as a unit price of 12.5.
 * The rate's `GDSCode` differs from the company's on purpose: a result with "1E" proves that the
 * company's code was kept.
 */
const rate = (InsuredType: 'IND' | 'CHD', ProductCode: string, PlanCode: string, Premium: number, Cost = Premium / 2) =>
  ({ InsuredType, ProductCode, PlanCode, Premium, Cost, GDSCode: 'insurer' }) as InsuranceRate

/**
 * Plan B has no rate for children, which does not stop it from being offered.
 */
const rates = [rate('IND', 'AIR', 'A', 25), rate('CHD', 'AIR', 'A', 12), rate('IND', 'AIR', 'B', 40)]

const backend = (products: ConfiguredInsurance[], abroad: InsuranceRate[] = []) => ({
  getProductConfigure: async () =>
    answered({ ProductConfigures: [{ ProductExtraContent: { DomesticInsures: products } }] }),
  getGoodOwners: async () => answered({ GoodOwners: [] }),
  getRateByProductAndPlan: async () => answered({ ProductPlans: rates, ProductBenefits: [], ProductFeatures: [] }),
  productsMultiSearch: async () => answered({ Insurances: abroad }),
})
const trip = (ticketType: 0 | 1, departureDates: string[], ...selectedFlights: FlightSelection[]) => ({
  selectedFlights,
  param: { ticketType, departureDates, arrivals: [] as DestinationCity[] },
})
const offers = ({ multInsurances }: Insurance) =>
  multInsurances.map((offer) => `${offer.clearSelected ? '无保障' : offer.PlanCode}${offer.checked ? '✓' : ''}`)

// Null and an empty list differ: null lets `IfProductChecked` decide, while an empty list is
// already an answer and switches the preset off.
test.each<[string, InsuranceChoice[] | null, string[]]>([
  ['has not been asked', null, ['无保障', 'A✓', 'B']],
  ['wants none', [], ['无保障✓', 'A', 'B']],
  [
    'has chosen another plan of the product',
    [{ ProductCode: 'AIR', InsurancePlanCode: 'B', GDSCode: '1E' } as InsuranceChoice],
    ['无保障', 'A', 'B✓'],
  ],
])('the preset of the company counts only until the user has chosen: %s', async (_, choice, shown) => {
  // Two of the four remain: the third belongs to another agency, and the last has no rate for
  // adults.
  const products = [
    configured('AIR', 'A', { IfProductChecked: true }),
    configured('AIR', 'B'),
    configured('AIR', 'B', { GDSCode: 'other agency' }),
    configured('AIR', 'without a rate'),
  ]
  const insurance = new Insurance(trip(0, ['2026-03-18'], late), backend(products))
  await insurance.getDomesticInsure(8, choice)
  expect(offers(insurance)).toEqual(shown)
})

test('inside the country each flight has its own line, at the price of the company', async () => {
  const use = backend([configured('AIR', 'A'), configured('AIR', 'B', { IfGive: true })])
  const insurance = new Insurance(trip(0, ['2026-03-18', '2026-03-20'], late, long), use)
  await insurance.getDomesticInsure(8, null)
  const [declined, first, second] = insurance.multInsurances
  if (!declined || !first || !second) throw new Error('Three offers are expected')

  insurance.tick(first, true)
  const lines = insurance.getInsuranceResult()
  // The price is the company's 30, not the insurer's 25. The cover ends `DayQty` days after
  // departure: the 18th + 1 is the 19th, the 20th + 2 is the 22nd.
  expect(lines).toMatchObject([
    { EffectiveStart: '2026-03-18', EffectiveEnd: '2026-03-19', DayQty: 1, AdultPrice: 30, ChildPrice: 30 },
    { EffectiveStart: '2026-03-20', EffectiveEnd: '2026-03-22', DayQty: 2, VendorUnitPrice: 12.5, GDSCode: '1E' },
  ])
  expect(lines.map(({ Flight }) => Flight.map(({ FlightIndex }) => FlightIndex))).toEqual([[0], [1]])
  // The lines must be enough to find the choice again in a new object, which compares product,
  // plan and agency code.
  const again = new Insurance(trip(0, ['2026-03-18', '2026-03-20'], late, long), use)
  await again.getDomesticInsure(8, lines)
  expect(offers(again)).toEqual(['无保障', 'A✓', 'B'])

  // Read again instead of using `second`: a tick replaces every product with a copy, and offers
  // are matched by identity, so the old object would match nothing and leave all unticked.
  const free = insurance.multInsurances[2]
  if (free) insurance.tick(free, true)
  expect(offers(insurance)).toEqual(['无保障', 'A', 'B✓'])
  // A gift costs 0 even though a price of 30 is configured.
  expect(insurance.getInsuranceResult()[0]).toMatchObject({ AdultPrice: 0, ChildPrice: 0 })
  // The old `declined` still works, because matching no product is just what unticks them all.
  insurance.tick(declined, true)
  expect(insurance.getInsuranceResult()).toEqual([])
})

test('abroad one line covers the trip, and the card shows what children are charged', async () => {
  // The dear plan comes first to show that the offers are sorted. Its child rate of 0 counts as
  // missing, so the adult's 90 and 50 are used for children too.
  const abroad = [
    rate('IND', 'INT', 'dear', 90, 50),
    rate('CHD', 'INT', 'dear', 0, 0),
    rate('IND', 'INT', 'cheap', 45, 20),
    rate('CHD', 'INT', 'cheap', 30, 15),
  ]
  const insurance = new Insurance(trip(1, ['2026-03-18', '2026-03-25'], late, long), backend([], abroad))
  await insurance.getProducts([{ ProductCode: 'INT', InsurancePlanCode: 'dear' } as InsuranceChoice])
  expect(offers(insurance)).toEqual(['cheap', 'dear✓'])
  expect(insurance.products.map(({ ChildPremium }) => ChildPremium)).toEqual([30, 90])
  // The days run between the two departures, 18th to 25th, whatever the flights' own arrival times
  // are.
  expect(insurance.getInsuranceResult()).toMatchObject([
    { DayQty: 7, EffectiveEnd: '2026-03-25', AdultPrice: 90, ChildPrice: 90, VendorUnitChildPrice: 50 },
  ])
})

test('a failed load offers nothing and ends', async () => {
  const silent = async () => unreachable
  const use = {
    getProductConfigure: silent,
    getGoodOwners: silent,
    getRateByProductAndPlan: silent,
    productsMultiSearch: silent,
  }
  // Nothing was offered before, so the products a failed load leaves untouched are an empty list,
  // and "无保障" is not added to it.
  const insurance = new Insurance(trip(1, ['2026-03-18'], late), use)
  await insurance.getDomesticInsure(8, null)
  expect([insurance.isLoading, insurance.multInsurances]).toEqual([false, []])
  await insurance.getProducts(null)
  expect([insurance.isLoading, insurance.multInsurances]).toEqual([false, []])
})
