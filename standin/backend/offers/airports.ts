import { chinaDay, chinaTime, dayStart, MINUTE, readTime, type Time } from '../values/clock'
import { findAirport, localTime, timeAt } from './places'

/** An airport and its city as the wire names them; an unknown one goes by its code. */
export function cityOfAirport(code: string): { code: string; name: string; airport: string; airportEn: string } {
  const airport = findAirport(code)
  return {
    code: airport?.city.code ?? code,
    name: airport?.city.name ?? code,
    airport: airport?.name ?? code,
    airportEn: airport?.nameEn ?? code,
  }
}

/** "YYYY-MM-DD HH:mm:ss" by the clock of an airport; by China's where none is known. */
export function airportTime(time: Time, code = ''): string {
  const airport = findAirport(code)
  return airport ? localTime(time, airport.city) : chinaTime(time)
}

/** Reads a posted time of an airport's clock. */
export function readAirportTime(text: string, code: string): Time {
  const time = readTime(text)
  const airport = findAirport(code)
  return airport && time ? timeAt(airport.city, chinaDay(time), (time - dayStart(time)) / MINUTE) : time
}
