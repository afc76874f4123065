/*
 * Shows the extras row of a flight booking against a small MobX store in place of a full one. The
 * store loads flights once after mounting, and the editable row appears when the first is there.
 * The buttons change who is travelling through the store, and the chosen service lines are printed
 * below as the observer re-renders. A second store that is never loaded feeds the read-only row.
 */
import dayjs from 'dayjs'
import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AdditionalItem } from '~/components/flights/extras/AdditionalItem'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import type { ExtrasTraveller, SeatLine, ServiceLine } from '~/components/travellers/extras'
import { type FoundFlight, foundFlights } from './frame/foundFlights'
import { Sample } from './frame/Sample'

/** As much of a booking as the row needs. */
class Booking {
  flightList: FoundFlight[] = []
  entries = {
    employeeList: [{ PersonCode: 'P1', PersonLastNameEN: 'CHEN', PersonFirstNameEN: 'SIYUAN' }] as ExtrasTraveller[],
    passengers: [] as ExtrasTraveller[],
    serviceItems: [] as (ServiceLine | SeatLine)[],
  }

  constructor() {
    // autoBind lets methods such as addChild be passed as click handlers without losing this. With
    // deep off, only assignments to the fields are tracked, so lists and objects must be replaced,
    // not changed in place.
    makeAutoObservable(this, {}, { autoBind: true, deep: false })
  }

  /**
   * Assigning a new object is what observers notice. Fields not named are carried over: a change
   * of passengers keeps employeeList and serviceItems.
   */
  change(values: Partial<typeof this.entries>) {
    this.entries = { ...this.entries, ...values }
  }

  async load() {
    const day = dayjs().add(30, 'day').format('YYYY-MM-DD')
    // Code after an await runs outside the MobX action, so the result is stored through
    // setFlights, which is an action of its own.
    this.setFlights(await foundFlights('SHA', 'PAR', day, 'A'))
  }

  setFlights(flights: FoundFlight[]) {
    this.flightList = flights
  }

  addChild() {
    // Replaces the list instead of adding to it, so repeated taps still leave one child.
    this.change({ passengers: [{ LastNameEn: 'WANG', FirstNameEn: 'XIAOYU', BirthDay: '2020-05-01' }] })
  }

  empty() {
    // Clears both groups of travellers but leaves serviceItems as they are.
    this.change({ employeeList: [], passengers: [] })
  }
}

export default observer(function FlightExtras() {
  const [booking] = useState(() => new Booking())
  useEffect(() => void booking.load(), [booking])
  // load is called for the other booking only, so this one keeps an empty flightList.
  const [unchosen] = useState(() => new Booking())
  const [flight] = booking.flightList
  return (
    <Sample name="AdditionalItem, with all that it opens" bare>
      <Cards>
        <Card rows>{flight ? <AdditionalItem store={booking} /> : '先在手机上登录'}</Card>
        <Card rows>
          <AdditionalItem isEditing={false} store={unchosen} />
        </Card>
        <Button kind="row-second" onClick={booking.addChild}>
          添加儿童
        </Button>
        <Button kind="row-second" onClick={booking.empty}>
          移除所有旅客
        </Button>
        {booking.entries.serviceItems.map((line) => (
          <code key={line.PassengerIndex + line.Remark + line.FlightIndex + line.Amount}>
            {line.PassengerIndex} {line.FlightIndex} {line.Remark} {line.Amount}
          </code>
        ))}
      </Cards>
    </Sample>
  )
})
