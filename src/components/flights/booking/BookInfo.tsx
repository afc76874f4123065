/*
 * Puts together the rows of a flight booking from what the store holds, both for filling in and
 * for confirming. Values come from the store's entries, and each row hands its change back to the
 * store, which replaces the entries and so has the observer draw again. A change of tickets takes
 * a short way out and shows its holders alone. Otherwise the kind of trip, the travellers and the
 * editing state decide which rows appear and where the insurances stand.
 */
import { observer } from 'mobx-react-lite'
import { BreachNotice } from '~/components/booking/form/BreachNotice'
import { ContactCard } from '~/components/booking/form/ContactCard'
import { CouponCard } from '~/components/booking/form/CouponCard'
import { PolicyCard } from '~/components/booking/form/PolicyCard'
import { AdditionalItem } from '~/components/flights/extras/AdditionalItem'
import { FlightInsur } from '~/components/flights/insurance/FlightInsur'
import { InsuranceItem } from '~/components/flights/insurance/InsuranceItem'
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { SelectPassenger } from '~/components/travellers/SelectPassenger'
import { SelectStaff } from '~/components/travellers/SelectStaff'
import { hasRight } from '~/services/core/session/permissions'
import { flightProduct } from '~/services/flights/flightProduct'
import type { Booking } from './Booking'
import { TicketHolders } from './TicketHolders'

interface BookInfoProps {
  store: Booking
  form: Form
  /** False: what was entered, to be confirmed. */
  isEditing?: boolean
  /** The insurances came when the form was drawn already: they stand under it, where they push nothing away. */
  isInsuranceLate?: boolean
}

/** The form of a flight booking: who travels, what goes along with the tickets, what the travel policy asks for. */
export const BookInfo = observer(({ store, form, isEditing = true, isInsuranceLate }: BookInfoProps) => {
  const { props, flightList, isDomestic, ticketType, entries } = store
  // The travellers of a change come from the order, so none of the rows below are offered.
  if (props.toChange) return <TicketHolders travellers={store.ticketHolders} />

  // The store observes its entries by reference only: these lists must be replaced through change,
  // since pushing into them would draw nothing anew.
  const { employeeList, passengers, productInsure, proofTypes } = entries
  const trip = { ticketType, proofTypes, flightList, isEditing }
  // An application names its travellers itself: none are added here. On a private trip all travellers are outside ones.
  const hasPassengers = !props.param.BTANr && (!store.isPublic || hasRight('BookingFor_ExternalTraveler'))
  const hasTravellers = employeeList.length + passengers.length > 0
  const Insurances = isDomestic ? FlightInsur : InsuranceItem
  // While editing, offered products are enough to show the block; when confirming, something must
  // have been chosen. A null choice, not asked yet, counts as none there. The store binds its
  // methods, so insure can be passed bare; it reads the ticks from the insurance itself.
  const insurances = store.insurance.products.length > 0 && (isEditing || (productInsure ?? []).length > 0) && (
    <Insurances isEditing={isEditing} insurance={store.insurance} onChange={store.insure} />
  )

  // The insurances have three possible places, and the conditions exclude each other: early within
  // the country, further down abroad, or last when they came late. Costs can be shared only once
  // the total is known, as the store gives NaN without price lines.
  return (
    <>
      {employeeList.length > 0 && (
        <SelectStaff {...trip} employees={employeeList} onChange={(employeeList) => store.change({ employeeList })} />
      )}
      {hasPassengers && (
        <SelectPassenger {...trip} passengers={passengers} onChange={(passengers) => store.change({ passengers })} />
      )}
      {isDomestic && !isInsuranceLate && insurances}
      {isEditing && hasTravellers && !isDomestic && (
        <Card rows>
          <AdditionalItem store={store} />
        </Card>
      )}
      {store.isPublic && (
        <PolicyCard
          {...{ store, form, isEditing }}
          settled={props.param.BTANr && props.info}
          notice={<BreachNotice chosen="航班" content={store.ContrContent} />}
          sharing={
            Number.isNaN(store.getTotalPrice)
              ? undefined
              : {
                  total: store.getTotalPrice,
                  shares: entries.PSOCostCenters,
                  // Replaces the whole list of shares, and leaves the other entries as they are.
                  onChange: (PSOCostCenters) => store.change({ PSOCostCenters }),
                }
          }
        />
      )}
      {flightList.some(({ selectedCabin }) => selectedCabin?.BookingYcabin) && (
        <Card rows>
          <InputItem
            {...form.getField(entries.info.BookingReason ?? '')}
            label="预订原因"
            isEditing={isEditing}
            onChange={(BookingReason) => store.changeInfo({ BookingReason })}
          />
        </Card>
      )}
      {!isDomestic && !isInsuranceLate && insurances}
      <CouponCard {...{ store, isEditing }} product={flightProduct(flightList, isDomestic)} />
      <ContactCard
        {...{ form, isEditing }}
        contact={entries.booking}
        onChange={(booking) => store.change({ booking })}
      />
      {isInsuranceLate && insurances}
    </>
  )
})
