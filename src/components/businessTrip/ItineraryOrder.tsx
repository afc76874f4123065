/*
 * Draws a card for each row that `journeyRows` makes of an application, with the right to use cars
 * passed in as an option. The travellers are looked up per trip, but the dates are those of the
 * whole application, so its cards all show the same period.
 */
import dayjs from 'dayjs'
import { journeyIcons, journeyRows } from '~/components/applications/journeyRows'
import { Card } from '~/components/display/Card'
import { Facts } from '~/components/display/Facts'
import { Icon } from '~/components/icons/Icon'
import { travellersOf } from '~/services/applications'
import type { RequestNote } from '~/services/methods/applications'
import { hasRight } from '~/services/permissions'

/**
 * Drops the time of day. dayjs takes null for an invalid date, not for today as it does with
 * undefined.
 */
const day = (date: string | null) => dayjs(date).format('YYYY-MM-DD')

/** The journeys of an application as cards: what, when, who. */
export const ItineraryOrder = ({ detail }: { detail: RequestNote }) => (
  <>
    {journeyRows(detail.RequestNoteJourneys, { canUseCars: hasRight('ProductBooking_UseCar') }).map(
      ({ type, trip, title, label, text }) => (
        <Card
          key={title}
          showLine={false}
          title={
            <>
              <Icon {...journeyIcons[type]} size={20} /> {title}
            </>
          }
        >
          <Facts
            facts={[
              [label, text],
              ['行程时间：', `${day(detail.StartDate)}至${day(detail.EndDate)}`],
              [
                '出差人：',
                travellersOf(trip, detail)
                  .map(({ FullName }) => FullName)
                  .join('、'),
              ],
            ]}
          />
        </Card>
      ),
    )}
  </>
)
