/*
 * Draws the main part of the travel booking form from a TravelBookingStore, for editing and for
 * reading alike. Values come from the store and changes go back through its methods, so the
 * component keeps no copy of what is entered. Steppers appear only while editing and while nothing
 * is held for the order, in step with setQuantity, which ignores changes from then on. The address
 * card shows only for goods that a courier brings, since the store has no address book otherwise.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ContactCard } from '~/components/booking/form/ContactCard'
import { CouponItem } from '~/components/coupons/CouponItem'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { AddressItem } from '~/components/places/addresses/AddressItem'
import { BookedTour } from '~/components/tours/booking/BookedTour'
import { ProductType } from '~/services/codes/productTypes'
import { toDay } from '~/services/core/values/dates'
import { period } from '~/services/tours/sales'
import type { TravelBookingStore } from './TravelBookingStore'

/** What is booked and how much of it, the coupons, where it goes, and whom to turn to. */
export const BookInfo = observer(({ store, isEditing }: { store: TravelBookingStore; isEditing: boolean }) => {
  // The initializer makes one Form and keeps it across renders; created in the render body, it
  // would be replaced at each change of the store.
  const [form] = useState(() => new Form())
  const { item, address, product } = store
  return (
    <>
      <BookedTour category={isEditing ? item.ProductCategoryCName : undefined} name={item.Name} subName={item.SubName}>
        {item.SaleModeID === ProductType.Advance ? (
          <InfoItem label="预约日期" text={period(item.StartDate, item.EndDate)} />
        ) : (
          <InfoItem label="使用日期" text={toDay(item.StartDate)} />
        )}
        {store.quantities.map((quantity, index) => (
          <InfoItem key={index} label={quantity.label} text={`×${quantity.value}`}>
            {isEditing && !store.held ? (
              <InputNumber {...quantity} onChange={(value) => store.setQuantity(value, index)} />
            ) : undefined}
          </InfoItem>
        ))}
      </BookedTour>
      <Card rows>
        {store.coupons.map(({ kind, chosen, emptyText, choose }) => (
          <CouponItem key={kind} {...{ kind, product, emptyText, isEditing }} value={chosen} onChange={choose} />
        ))}
      </Card>
      {address && (
        <Card title="配送信息" rows>
          <AddressItem store={address} fee={item.ExpressCharge} isEditing={isEditing} />
        </Card>
      )}
      <ContactCard
        isRemarkLong
        contact={store.contact}
        form={form}
        isEditing={isEditing}
        onChange={store.changeContact}
      />
    </>
  )
})
