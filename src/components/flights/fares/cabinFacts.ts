import { subtract, sum } from '~/services/core/values/money'
import { type FareOffer, seatCount } from '~/services/flights/fareOffers'

/** What a fare costs companies of a higher grade. */
interface GradePrice {
  grade: number
  price: number
  content: string
}

interface CabinFacts {
  price: number
  marketPrice: number | undefined
  /** What the company's fare saves; nothing where it saves nothing. */
  saving: number
  grades: GradePrice[]
  /** How many seats are left; only said when there are few. */
  seatsLeft: number | undefined
}

const circled = ['①', '②', '③']

/** What stands beside a fare; `grade` is the company's own, such as "V2". Abroad all prices include the taxes. */
export function cabinFacts({ fare }: FareOffer, isAbroad: boolean, grade = ''): CabinFacts {
  const shown = (amount: number) => (isAbroad ? sum([amount, fare.Tax]) : amount)
  const price = shown(fare.Price ?? 0)
  const marketPrice = fare.NonAgreedPrice ? shown(fare.NonAgreedPrice) : undefined
  const seats = seatCount(fare.Seats)
  return {
    price,
    marketPrice,
    saving: marketPrice ? Math.max(0, subtract([marketPrice, price])) : 0,
    grades: [fare.BasePriceV1, fare.BasePriceV2, fare.BasePriceV3].flatMap((amount, place) => {
      if (!amount || `V${place + 1}` <= (grade.toUpperCase() || 'V0')) return []
      const gradePrice = Math.round(shown(amount))
      const more = Math.abs(subtract([marketPrice ?? price, gradePrice]))
      return { grade: place + 1, price: gradePrice, content: `升级企业VIP${circled[place]}，预计再省￥${more}` }
    }),
    seatsLeft: seats !== undefined && seats <= 4 ? seats : undefined,
  }
}
