/*
 * Answers what insurance plans cost and cover, from the fixed plans in data/products. The search
 * for products, the lookup by product and plan and the rate report all build their prices with
 * ratesOf; the latter two first pick their plans with plansOf. Nothing is read from or written to
 * the world.
 */
import type { InsuranceRate } from '~/services/methods/insurance'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { INSURANCE_CATEGORY, type InsurancePlan, insurancePlans, insurers } from '../data/products'
import { GDS } from '../offers/fares'
import { answer } from './answer'

/** The prices of a plan: for adults, and for children where they pay less. */
function ratesOf({ product, name, plan, planName, price, childPrice, insurer }: InsurancePlan): InsuranceRate[] {
  // Both kinds of traveller share every field but InsuredType, Premium and Cost. Cost is 60% of
  // the premium, rounded: 18 for a premium of 30.
  const rate = (InsuredType: InsuranceRate['InsuredType'], Premium: number): InsuranceRate => ({
    InsuredType,
    ProductCode: product,
    ProductName: name,
    PlanCode: plan,
    PlanName: planName,
    SubProductCategoryID: INSURANCE_CATEGORY,
    Provider: insurer,
    ProviderName: insurers.find(({ code }) => code === insurer)?.name ?? insurer,
    ProviderProductCode: product,
    ProviderPlanCode: plan,
    Premium,
    Cost: Math.round(Premium * 0.6),
    OfficeID: 'QEL001',
    GDSCode: GDS,
    RateCode: `${product}-${plan}`,
    DataSourceCode: GDS,
    ProductDescribe: `保障期间为旅程首日零时至末日二十四时。${name}${planName}由${insurers.find(({ code }) => code === insurer)?.name}承保，出行前可全额退保，出行后不可退保。`,
  })
  // The adult rate must stay first, since InsuranceRateReport takes only that one. A childPrice of
  // 0 still gives a child rate; only undefined leaves it out.
  return [rate('IND', price), ...(childPrice === undefined ? [] : [rate('CHD', childPrice)])]
}

/**
 * Keyed by product, so all plans of a product share these benefits. A product without an entry
 * gets none.
 */
const covers: Record<string, [item: string, amount: number][]> = {
  AIR30: [
    ['航空意外身故、伤残', 1_000_000],
    ['意外医疗', 20_000],
  ],
  AIRDL: [['航班延误3小时', 300]],
  INT90: [
    ['意外身故、伤残', 500_000],
    ['境外医疗', 300_000],
    ['行李延误', 1000],
  ],
  INTMD: [['紧急救援和送返', 800_000]],
  TRN10: [['火车意外身故、伤残', 500_000]],
}

/**
 * Both codes must match. Unknown pairs are dropped silently, a pair asked for twice gives its plan
 * once, and the order is that of insurancePlans, not of the request.
 */
const plansOf = (wanted: { ProductCode: string; PlanCode: string }[]) =>
  insurancePlans.filter(({ product, plan }) =>
    wanted.some(({ ProductCode, PlanCode }) => ProductCode === product && PlanCode === plan),
  )

answer('QelApi.ProductCatalog.MultiProductsSearch', (_, { ok }) =>
  ok({
    Insurances: insurancePlans
      .filter(({ category }) => category === ProductCategory.InternationalFlight)
      .flatMap(ratesOf),
  }),
)

answer('QelApi.Insurance.RateByProductAndPlan', ({ Plans }, { ok }) => {
  const plans = plansOf(Plans)
  return ok({
    ProductPlans: plans.flatMap(ratesOf),
    ProductBenefits: plans.flatMap(({ product, plan }) =>
      (covers[product] ?? []).map(([ItemName, Cost]) => ({ ProductCode: product, PlanCode: plan, ItemName, Cost })),
    ),
    ProductFeatures: plans.map(({ product }) => ({
      ProductCode: product,
      EnsureDescribe: '电子保单，出票后即时生效；出行前可全额退保，出行后不可退保。',
    })),
  })
})

answer('QelApi.Insurance.InsuranceRateReport', (asked, { ok }) =>
  ok({ InsuranceRates: plansOf([asked]).flatMap((plan) => ratesOf(plan).slice(0, 1)) }),
)
