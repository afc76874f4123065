/*
 * Shows the parts that deal with travel applications, fed by one fixed application and by
 * approvers and approval steps made up here. The module constants are built once on loading and
 * stay unchanged, while the component's state holds what is picked in the form samples. Choices go
 * through state and come back as props, so each controlled field shows its last pick. The list
 * behind the application picker comes from the services, not from these constants.
 */
import { useState } from 'react'
import { Bookbar, type BookbarTab } from '~/components/applications/Bookbar'
import { BusinessInfo } from '~/components/applications/BusinessInfo'
import { CityItem } from '~/components/applications/form/CityItem'
import { ItineraryDetails } from '~/components/applications/ItineraryDetails'
import { RequestNoteChoice } from '~/components/applications/RequestNoteChoice'
import { RequestNotesItem } from '~/components/applications/RequestNotesItem'
import { TripTravellers } from '~/components/applications/TripTravellers'
import { ApproveItem } from '~/components/approvals/ApproveItem'
import { Card } from '~/components/kit/display/Card'
import type { ApproveNoteFlow } from '~/services/methods/applications'
import { CalendarItem } from '../../src/parked/applications/CalendarItem'
import { ItineraryMulti } from '../../src/parked/applications/ItineraryMulti'
import { application } from './frame/application'
import { Sample } from './frame/Sample'

/**
 * Undefined if the application has no first journey or no flight in it; the ItineraryMulti sample
 * then stays empty instead of failing.
 */
const trip = application.JourneyContent?.[0]?.Air?.Trips[0]

/**
 * The codes run from U1010 for index 0 to U1015 for index 5.
 */
const people = ['顾行健', '陆怀谦', '欧阳文静', '林疏桐', '蒋云帆', '陈若溪'].map((Name, index) => ({
  UserCode: `U10${10 + index}`,
  Name,
}))
/**
 * The first two people get their own parts, and the remaining four land in others, which the steps
 * below use as submitter, as receivers of a forwarded application and, by the first two of them,
 * as cashiers.
 */
const [boss, head, ...others] = people
/**
 * The slice gives the first role a single approver and the second role all six, so that both
 * layouts of ApproveItem appear.
 */
const roles = [
  { ID: 12, Name: '部门负责人', SeqNr: 1, ApproveUsers: people.slice(0, 1) },
  { ID: 13, Name: '总经理', SeqNr: 2, ApproveUsers: people },
]

/**
 * The steps stand in order of time: three past ones, one current and one future. Only the first
 * two carry a time. Targets takes a list, so the single head is wrapped in one, and the check
 * before it satisfies the type of a destructured element that may be undefined.
 */
const flows: ApproveNoteFlow[] = [
  { FlowType: 'History', ActionType: 'Submit', ApproveType: 'Initiate', Operator: others[0], Time: '2027-03-05T08:30' },
  {
    FlowType: 'History',
    ActionType: 'Agree',
    ApproveType: 'Financial',
    RoleName: '部门负责人',
    Operator: boss,
    Time: '2027-03-05T18:05',
    Remark: '同意，请与下月的客户拜访合并，并注意酒店标准',
  },
  { FlowType: 'History', ActionType: 'Forward', ApproveType: 'None', Operator: boss, Targets: others },
  {
    FlowType: 'Current',
    ActionType: 'ApprovePending',
    ApproveType: 'Financial',
    RoleName: '总经理',
    Targets: head && [head],
  },
  { FlowType: 'Future', ActionType: 'PayPending', ApproveType: 'Cashier', Targets: others.slice(0, 2) },
]

/** What is chosen from are the approved applications of whoever is signed in. */
export default function Applications() {
  const [choice] = useState(() => new RequestNoteChoice())
  const [tab, setTab] = useState<BookbarTab>()
  const [city, setCity] = useState('')
  const [stay, setStay] = useState<string[]>([])
  // Made once in the initialiser, so that later renders, such as after picking a city, keep the
  // same object and whatever it has gathered.
  const [travellers] = useState(() => trip && new TripTravellers(trip, application))
  return (
    <>
      <Sample name="RequestNotesItem: on a search form" bare>
        <RequestNotesItem choice={choice} type="Air" />
      </Sample>
      <Sample name="CityItem, CalendarItem" bare>
        <Card rows>
          <CityItem label="入住城市" type="hotel" value={city} onChange={({ cityName }) => setCity(cityName)} />
          <CalendarItem
            isDefault={false}
            checkInLabel="入住日期"
            checkOutLabel="退房日期"
            value={stay}
            onChange={setStay}
          />
        </Card>
      </Sample>
      <Sample name="ItineraryDetails: to be booked">
        <ItineraryDetails detail={application} isReserved />
      </Sample>
      <Sample name="ItineraryDetails: to be read">
        <ItineraryDetails detail={application} />
      </Sample>
      <Sample name="ItineraryMulti">{travellers && <ItineraryMulti travellers={travellers} />}</Sample>
      <Sample name="BusinessInfo, with ApprovalProcess" bare>
        <BusinessInfo note={application} flows={flows} onCancel={() => {}} />
      </Sample>
      <Sample name="ApproveItem: one approver, many">
        <ApproveItem Roles={roles} />
      </Sample>
      <Sample name="Bookbar">
        <Bookbar type={tab?.type} onChange={setTab} />
      </Sample>
    </>
  )
}
