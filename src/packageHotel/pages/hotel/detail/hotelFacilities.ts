import { groupBy } from '~/services/core/values/lists'
import type { HotelDetail } from '~/services/methods/hotels'

/** Groups entries under their headings, in the order in which these first occur. */
function grouped<Entry>(entries: readonly Entry[], headingOf: (entry: Entry) => string): [string, Entry[]][] {
  return groupBy(entries, headingOf).map((own) => [headingOf(own[0]), own])
}

export const serviceGroups = ({ Services }: HotelDetail) =>
  grouped(Services?.filter(({ ServiceItemName }) => ServiceItemName) ?? [], ({ TypeName }) => TypeName || '其他')

/** The hotel's pictures by what they show. Where they are not sorted, the plain ones stand together. */
export function imageCategory({ HBHotelImages, ImageFiles }: HotelDetail): [key: string, addresses: string[]][] {
  const images = HBHotelImages?.length
    ? HBHotelImages
    : (ImageFiles ?? []).map((URL) => ({ URL, ImageCategoryName: '' }))
  return grouped(
    images.filter(({ URL }) => URL),
    ({ ImageCategoryName }) => ImageCategoryName || '酒店',
  ).map(([key, own]) => [key, own.map(({ URL }) => URL)])
}

/** The hours for arriving or leaving, in words; empty where the hotel does not say. */
export function timeText(times?: { Start: string; End: string } | null): string {
  const [from, until] = [times?.Start, times?.End].map((time) => (String(time) === '0' ? '' : time))
  if (from && until) return `${from} ~ ${until}`
  return from ? `${from}以后` : until ? `${until}以前` : ''
}

export const phoneNumbers = (Tel: string | undefined): string[] => [
  ...new Set(Tel?.split(/[/,]/).flatMap((number) => number.trim() || [])),
]
