import { ageOf } from '~/services/core/values/dates'

export const passengerTypeEnums = { ADULT: '成人', CHILD: '儿童' } as const

/** The `Type` of a traveller of a train booking. The first two names say the opposite of what they mean. */
export const passengerEditEnums = {
  /** Somebody from the booker's own list of passengers. */
  EMPLOYEEEDIT: 1,
  /** An employee. */
  PASSENGEREDIT: 2,
  /** Passengers of the railway account that wait for verification. */
  EDIT12306: 3,
  /** Taken over from the railway account. */
  EDITBUG12306: 4,
} as const

/** The kind of ticket by age: under 15 the railway sells a child's ticket. */
export const computeYear = (birthday?: string): '成人' | '儿童' =>
  ageOf(birthday) < 15 ? passengerTypeEnums.CHILD : passengerTypeEnums.ADULT

/** The railway's passenger type: "1" adult, "2" child. */
export const getPassengeType12306 = (birthday?: string): '1' | '2' => (ageOf(birthday) > 17 ? '1' : '2')

/** The age class of a train order. Flights draw the line at 12. */
export function getTrainPassengerAgeSection(birthday?: string): 'ADT' | 'CHD' | 'INF' {
  if (!birthday) return 'ADT'
  const age = ageOf(birthday)
  return age >= 18 ? 'ADT' : age >= 2 ? 'CHD' : 'INF'
}

/** The railway's ticket type for a passenger class. */
export const passengeTypeTransform = (name: string): string => ({ 成人: '1', 儿童: '2', 学生: '3' })[name] ?? '4'
