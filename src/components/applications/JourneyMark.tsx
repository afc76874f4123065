/*
 * Draws the mark for a journey's kind by spreading that kind's entry in a fixed table, colour and
 * icon, into `ProductMark`.
 */
import { ProductMark } from '~/components/kit/display/ProductMark'
import type { JourneyType } from '~/services/applications/bookingTripByDefault'

const marks = {
  Air: { colour: 'flight', icon: 'flight' },
  Hotel: { colour: 'hotel', icon: 'lodging' },
  Train: { colour: 'train', icon: 'train' },
  Car: { colour: 'car', icon: 'journey-car-type' },
} as const

export const JourneyMark = ({ type }: { type: JourneyType }) => <ProductMark {...marks[type]} />
