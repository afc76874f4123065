import { JourneyHead } from '~/components/applications/ItineraryDetails'
import { journeyRows } from '~/components/applications/journeyRows'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { travellersOf } from '~/services/applications/applications'
import { hasRight } from '~/services/core/session/permissions'
import { toDay } from '~/services/core/values/dates'
import type { RequestNote } from '~/services/methods/applications'
import styles from './ItineraryOrder.module.css'

/** The journeys of an application as cards: what, when, who. */
export const ItineraryOrder = ({ detail }: { detail: RequestNote }) => (
  <>
    {journeyRows(detail.RequestNoteJourneys, { canUseCars: hasRight('ProductBooking_UseCar') }).map((row) => (
      <Card key={row.title} className={styles.card}>
        <JourneyHead {...row} />
        <Facts
          facts={[
            ['行程时间：', `${toDay(detail.StartDate)}至${toDay(detail.EndDate)}`],
            [
              '出差人：',
              travellersOf(row.trip, detail)
                .map(({ FullName }) => FullName)
                .join('、'),
            ],
          ]}
        />
      </Card>
    ))}
  </>
)
