/*
 * Turns a booking class letter and a base fare into refund and change fees, baggage allowances and
 * the texts that show them. A letter selects a set of terms, and the time left before departure
 * selects a percentage within it. The long rule, the short form, the penalty texts and the
 * international rule all take their amounts from `feeOf`, so they agree for the same letter and
 * base.
 */
import type { FareRule } from '~/services/methods/flights'
import { DAY, HOUR } from '../values/clock'
import type { Fare } from './fares'

/** Fees in percent of the fare, from early to after departure; null where a ticket cannot be given back or changed. */
interface Terms {
  /**
   * One percentage for each entry of `tiers`, in the same order; the two are matched by index
   * alone.
   */
  refund: number[] | null
  change: number[] | null
  /** Kilograms free of charge. */
  baggage: number
}

/**
 * Must run from the longest notice to the shortest, because the first threshold reached wins. The
 * infinite last one also catches negative times, after departure.
 */
const tiers: [text: string, atLeast: number][] = [
  ['起飞前7天（含）以前', 7 * DAY],
  ['起飞前7天至48小时（含）', 2 * DAY],
  ['起飞前48小时至4小时（含）', 4 * HOUR],
  ['起飞前4小时以内及起飞后', Number.NEGATIVE_INFINITY],
]

const flexible: Terms = { refund: [5, 5, 10, 15], change: [0, 0, 5, 10], baggage: 20 }
const standard: Terms = { refund: [10, 15, 25, 40], change: [5, 10, 15, 30], baggage: 20 }
const reduced: Terms = { refund: [20, 30, 45, 70], change: [10, 15, 25, 45], baggage: 20 }
const cheap: Terms = { refund: [40, 60, 80, 100], change: [20, 30, 50, 70], baggage: 20 }
const fixed: Terms = { refund: null, change: null, baggage: 10 }

/**
 * The spread copies differ from `flexible` in baggage only. A letter missing here, such as E,
 * falls to `fixed`.
 */
const byClass: Record<string, Terms> = {
  F: { ...flexible, baggage: 40 },
  C: { ...flexible, baggage: 30 },
  P: { ...flexible, baggage: 25 },
  Y: flexible,
  B: standard,
  M: standard,
  H: reduced,
  K: reduced,
  L: reduced,
  Q: cheap,
}

/** The conditions of a booking class; the cheapest one allows nothing. */
const termsOf = (letter: string): Terms => byClass[letter] ?? fixed

type FeeKind = 'refund' | 'change'

/** What giving back or changing costs one passenger, so long before departure; null: not possible. */
export function feeOf(kind: FeeKind, letter: string, base: number, beforeDeparture: number): number | null {
  // Class H with a base of 800, three days ahead, reaches the second tier: a refund costs 30
  // percent, 240. Null terms leave this undefined, which keeps "not possible" apart from a fee of
  // 0.
  const percent = termsOf(letter)[kind]?.[tiers.findIndex(([, atLeast]) => beforeDeparture >= atLeast)]
  return percent === undefined ? null : Math.round((base * percent) / 100)
}

/**
 * Each tier is priced at its own threshold, with the infinite one raised to 0, which still lands
 * in the last tier. Where nothing is allowed, the fee shown is the whole base.
 */
const detailsOf = (kind: FeeKind, letter: string, base: number) =>
  tiers.map(([Content, atLeast]) => ({
    Content: termsOf(letter)[kind] ? Content : `${Content}：${kind === 'refund' ? '不可退票' : '不可改期'}`,
    AdultFee: feeOf(kind, letter, base, Math.max(atLeast, 0)) ?? base,
  }))

export const ruleOf = (airlineName: string, letter: string, base: number): FareRule => ({
  Baggage: `托运行李：每人${termsOf(letter).baggage}公斤；手提行李：每人1件，不超过5公斤；婴儿无免费托运行李额`,
  RefundDetails: detailsOf('refund', letter, base),
  ChangeDetails: detailsOf('change', letter, base),
  AllContent: [
    `<p><b>${airlineName}国内客票使用条件（${letter}舱）</b></p>`,
    '<p>一、退票、改期手续费以客票票面价（不含机场建设费和燃油附加费）为基数计算，四舍五入至元。</p>',
    '<p>二、改期后票价高于原票价的，须补齐票价差额；低于原票价的，差额不退。</p>',
    '<p>三、因航班取消、提前或延误造成的退票、改期，不收取手续费。</p>',
    '<p>四、客票自首次旅行之日起一年内有效，未使用的客票自开票之日起一年内有效。</p>',
  ].join(''),
})

/** The short form that stands beside a fare: the smallest fees. */
export function briefRule({ letters: [letter = 'Y'], adult }: Fare) {
  const [refund, change] = [
    feeOf('refund', letter, adult.base, 30 * DAY),
    feeOf('change', letter, adult.base, 30 * DAY),
  ]
  // `??` keeps a free change as "0"; only null becomes -2.
  return {
    Change: String(change ?? -2),
    Refund: String(refund ?? -2),
    Baggage: `${termsOf(letter).baggage}KG`,
  }
}

export function penaltyOf(letter: string, base: number) {
  const [refund, change] = [feeOf('refund', letter, base, 30 * DAY), feeOf('change', letter, base, 30 * DAY)]
  return {
    Changeable: change === null ? '不可改期。' : `改期费￥${change}起。`,
    Refundable: refund === null ? '不可退票，仅退税费。' : `退票费￥${refund}起。`,
    Baggage: `免费托运行李${termsOf(letter).baggage}公斤。`,
    Remark: '',
  }
}

/** The rules of an international fare, named by class and price as in `fareId`. */
export function internationalRule(id: string) {
  const [letter = 'Y', base = '0'] = id.split('-')
  const fees = (kind: FeeKind, word: string) => {
    // Thirty days and one hour reach the first and the last tier. Both read the same array, so
    // `late` is null only when `early` is. For "Q-500" the refund fees are 200 and 500.
    const [early, late] = [30 * DAY, HOUR].map((before) => feeOf(kind, letter, Number(base), before))
    return early === null ? `不可${word}` : `起飞前${word}收取￥${early}起，起飞前4小时以内收取￥${late}`
  }
  // `cheap` is compared by identity, which works because `byClass` holds that very object. F, C
  // and P are copies of `flexible`, so the longer stay is recognised by its free early change
  // instead.
  return {
    MinStay: termsOf(letter) === cheap ? '3天' : '无限制',
    MaxStay: termsOf(letter).change?.[0] === 0 ? '12个月' : '3个月',
    Change: fees('change', '改期'),
    Refund: fees('refund', '退票'),
    Noshow: `误机加收￥${Math.round(Number(base) / 10)}`,
  }
}

export const fareId = ({ letters: [letter = 'Y'], adult }: Fare): string => `${letter}-${adult.base}`
