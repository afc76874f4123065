import { findAirport } from './places'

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
