/*
 * Presents one application of the older kind as cards: its facts with a status tag, its flights,
 * and its policy notes. The flights come from `plannedTrips` and are drawn by `PlannedTripRows`.
 * The cards for flights and policy are left out when they would be empty.
 */
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Tag } from '~/components/kit/display/Tag'
import { Tips } from '~/components/kit/display/Tips'
import { OlderApplicationStatus } from '~/services/codes/approvals'
import type { BusinessTripApplication } from '~/services/methods/applications'
import { PlannedTripRows } from './PlannedTripRows'
import styles from './PlannedTripRows.module.css'
import { plannedTrips } from './plannedTrips'

/**
 * The application without some fields that these cards do not read, so a caller that lacks them
 * can still show it.
 */
type Shown = Omit<
  BusinessTripApplication,
  'ID' | 'ApplicantUserCode' | 'CostCenterID' | 'CreateDate' | 'Persons' | 'AApproveUser'
>

/** What an application of the older kind says: who and why, its flights, the policy. */
export function TravelApplicationCards({ detail }: { detail: Shown }) {
  // `plannedTrips` also yields trains, hotels and cars. Domestic and international flights both
  // carry the product 'flight', so both stay.
  const flights = plannedTrips(detail).filter(({ product }) => product === 'flight')
  // One text holds several notes parted by semicolons. Blank pieces are dropped: 'A; ;B;' gives
  // the two notes 'A' and 'B'.
  const notes = (detail.TravelPolicyContent ?? '').split(';').filter((note) => note.trim())
  return (
    <>
      <Card
        title={`申 请 人：${detail.ApplicantUserName ?? ''}`}
        rightContent={
          <span>
            状态：
            <Tag tone={detail.StatusID === OlderApplicationStatus.Approved ? 'green' : 'grey'}>
              {detail.StatusCName}
            </Tag>
          </span>
        }
      >
        <Facts
          facts={[
            ['同行人：', detail.CompantionDisplay],
            ['申请编码：', detail.BTANr],
            ['出差原因：', detail.Reason],
            ['成本中心：', detail.CostCenterInfo],
          ]}
        />
      </Card>
      {flights.length > 0 && (
        <Card>
          <PlannedTripRows trips={flights} />
        </Card>
      )}
      {notes.length > 0 && (
        <Card title="差旅政策">
          <div className={styles.notes}>
            {notes.map((note, index) => (
              <Tips key={index} text={note} />
            ))}
          </div>
        </Card>
      )}
    </>
  )
}
