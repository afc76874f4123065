/** A position in degrees, in the system of the map vendor's maps (GCJ-02). */
export interface GeoPoint {
  latitude: number
  longitude: number
}

/** A position from what the backend sent, numbers or their digits; nothing where one of the two is missing. */
export function toGeoPoint(latitude: unknown, longitude: unknown): GeoPoint | undefined {
  const point = { latitude: Number(latitude), longitude: Number(longitude) }
  return Object.values(point).every((degrees) => degrees && Number.isFinite(degrees)) ? point : undefined
}

/** Where a place lies that the backend has sent. */
export const pointOf = (place?: { Latitude?: unknown; Longitude?: unknown }): GeoPoint | undefined =>
  toGeoPoint(place?.Latitude, place?.Longitude)
