/** What stands under a day: the festival, "休" for a further day off, "班" for a weekend on which people work. */
const days: Record<string, string> = {
  除夕: '2026-02-16 2027-02-05',
  春节: '2026-02-17 2026-02-18 2026-02-19 2027-02-06 2027-02-07 2027-02-08',
  清明节: '2026-04-05 2027-04-05',
  端午节: '2026-06-19 2027-06-09',
  中秋节: '2026-09-25 2027-09-15',
  休: `
    2026-01-02 2026-01-03 2026-02-15 2026-02-20 2026-02-21 2026-02-22 2026-02-23 2026-04-04 2026-04-06 2026-05-03
    2026-05-04 2026-05-05 2026-06-20 2026-06-21 2026-09-26 2026-09-27 2026-10-04 2026-10-05 2026-10-06 2026-10-07
    2027-01-02 2027-01-03 2027-02-09 2027-02-10 2027-02-11 2027-02-12 2027-04-03 2027-04-04 2027-05-03 2027-05-04
    2027-05-05 2027-10-04 2027-10-05 2027-10-06 2027-10-07`,
  班: `
    2026-01-04 2026-02-14 2026-02-28 2026-05-09 2026-09-20 2026-10-10 2027-01-31 2027-02-14 2027-05-08 2027-09-26
    2027-10-09`,
}

// "休" and "班" of 2027 follow the usual rules; the published list takes their place, as each November for the next year.
const notes = new Map(
  Object.entries(days).flatMap(([note, list]) => (list.match(/\S+/g) ?? []).map((day) => [day, note])),
)

/** The festivals that fall on the same day in every year. */
const fixed: Record<string, string> = {
  '01-01': '元旦',
  '05-01': '劳动节',
  '05-02': '劳动节',
  '10-01': '国庆节',
  '10-02': '国庆节',
  '10-03': '国庆节',
}

/** The holiday of a "YYYY-MM-DD"; an ordinary day has an empty text. */
export const holidayOf = (day: string): string => notes.get(day) ?? fixed[day.slice(5)] ?? ''
