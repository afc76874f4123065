import type { CabinType } from '~/services/methods/policy'
import { commonTexts } from '~/services/texts/commonTexts'

/** The cabin classes of flights, from the lowest to the highest. */
export const getCabinList = (): { value: CabinType; label: string }[] => [
  { value: 'Y', label: commonTexts.economyClass },
  { value: 'P', label: commonTexts.highEeconomyClass },
  { value: 'C', label: commonTexts.businessClass },
  { value: 'F', label: commonTexts.firstClass },
]

/** The name of a cabin class; nothing for any other code. */
export const getCabinName = (code: string): string | undefined =>
  getCabinList().find(({ value }) => value === code)?.label

/** The name of a cabin in orders and journeys, where every other class lies between economy and business. */
export const getCabinClassName = (code: string): string => getCabinName(code) ?? commonTexts.highEeconomyClass
