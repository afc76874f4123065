/*
 * Supplies fixed places, map markers and list rows, all around one city, and a helper that joins
 * points into a line.
 */
import { carMarker, endMarker, startMarker } from '~/services/cars/map/mapPieces'

// What the car pages that are only layouts show. They ask no backend.

export const sampleCity = '广州'
export const samplePlace = { name: '广州塔', address: '海珠区阅江西路222号' }
export const sampleDestination = '广州东站'

export const sampleStart = startMarker({ latitude: 23.10647, longitude: 113.32446 })
export const sampleEnd = endMarker({ latitude: 23.15056, longitude: 113.32479 })
export const sampleCar = carMarker({ latitude: 23.1182, longitude: 113.3162 }, { rotate: 147 })

/**
 * Wrapped in an array because a map takes a list of lines; the points keep the order given.
 */
export const lineBetween = (...points: (typeof sampleStart)[]) => [{ points, color: '#f44848' }]

export const fifteenRows = Array.from({ length: 15 }, (_, row) => row)
