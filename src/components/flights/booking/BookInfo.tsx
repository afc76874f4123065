import { observer } from 'mobx-react-lite'
import { CashCouponItem, CouponItem } from '~/components/coupons/CouponItem'
import { AdditionalItem } from '~/components/flights/extras/AdditionalItem'
import { FlightInsur } from '~/components/flights/insurance/FlightInsur'
import { InsuranceItem } from '~/components/flights/insurance/InsuranceItem'
import { Card } from '~/components/kit/display/Card'
import { InputItem } from '~/components/kit/forms/InputItem'
import { SelectPassenger } from '~/components/travellers/SelectPassenger'
import { SelectStaff } from '~/components/travellers/SelectStaff'
import { hasRight } from '~/services/core/session/permissions'
import { flightProduct } from '~/services/flights/flightProduct'
import { type BookingFormProps, PolicyCard } from './PolicyCard'
import { TicketHolders } from './TicketHolders'

/** The form of a flight booking: who travels, what goes along with the tickets, what the travel policy asks for. */
export const BookInfo = observer(({ store, form, isEditing = true }: BookingFormProps) => {
  const { props, flightList, isDomestic, productInsure, booking } = store
  if (props.toChange) return <TicketHolders travellers={store.ticketHolders} />

  const { ticketType, proofTypes } = store
  const trip = { ticketType, proofTypes, flightList, isEditing }
  // Travellers of an application are named there. On a private trip there are no others.
  const hasPassengers = !props.param.BTANr && (!store.isPublic || hasRight('BookingFor_ExternalTraveler'))
  const hasTravellers = store.employeeList.length + store.passengers.length > 0
  const Insurances = isDomestic ? FlightInsur : InsuranceItem
  const insurances = (isEditing || (productInsure ?? []).length > 0) && (
    <Insurances
      isEditing={isEditing}
      param={props.param}
      selectedFlights={flightList}
      productInsure={productInsure}
      onChange={(productInsure) => store.change({ productInsure })}
    />
  )
  const product = flightProduct(flightList, isDomestic)

  return (
    <>
      {store.employeeList.length > 0 && (
        <SelectStaff
          {...trip}
          employees={store.employeeList}
          onChange={(employeeList) => store.change({ employeeList })}
        />
      )}
      {hasPassengers && (
        <SelectPassenger
          {...trip}
          passengers={store.passengers}
          onChange={(passengers) => store.change({ passengers })}
        />
      )}
      {isDomestic && insurances}
      {isEditing && hasTravellers && !isDomestic && (
        <Card rows>
          <AdditionalItem store={store} />
        </Card>
      )}
      {store.isPublic && <PolicyCard {...{ store, form, isEditing }} />}
      {flightList.some(({ selectedCabin }) => selectedCabin?.BookingYcabin) && (
        <Card rows>
          <InputItem
            {...form.getField(store.info.BookingReason ?? '')}
            label="预订原因"
            isEditing={isEditing}
            onChange={(BookingReason) => store.changeInfo({ BookingReason })}
          />
        </Card>
      )}
      {!isDomestic && insurances}
      <Card rows>
        <CashCouponItem
          product={product}
          value={store.cashCouponInfoes}
          isEditing={isEditing}
          onChange={(cashCouponInfoes) => store.change({ cashCouponInfoes })}
        />
        <CouponItem
          product={product}
          value={store.couponInfo ? [store.couponInfo] : []}
          isEditing={isEditing}
          onChange={([couponInfo = null]) => store.change({ couponInfo })}
        />
      </Card>
      <Card title="联系人信息" rows>
        <InputItem
          {...form.getField(booking.ContactPerson)}
          label="姓名"
          isEditing={isEditing}
          onChange={(ContactPerson) => store.changeContact({ ContactPerson })}
        />
        <InputItem
          {...form.getField(booking.ContactMobile, 'phone')}
          label="联系号码"
          placeholder="请输入手机号码"
          type="phone"
          maxLength={11}
          isEditing={isEditing}
          onChange={(ContactMobile) => store.changeContact({ ContactMobile })}
        />
        <InputItem
          {...form.getField(booking.ContactEmail, 'email')}
          optional
          label="电子邮箱"
          placeholder="请输入邮箱账号"
          type="email"
          isEditing={isEditing}
          onChange={(ContactEmail) => store.changeContact({ ContactEmail })}
        />
        <InputItem
          {...form.getField(booking.Remark)}
          optional
          label="附加信息"
          placeholder="备注"
          isEditing={isEditing}
          onChange={(Remark) => store.changeContact({ Remark })}
        />
      </Card>
    </>
  )
})
