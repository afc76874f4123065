/*
 * Stacks the cards of a stay over one Hotel, for editing and for confirming alike. Each card reads
 * the store's entries and reports changes to it; the entries are replaced as a whole, so the
 * observers redraw. A private stay has no policy card.
 */
import { observer } from 'mobx-react-lite'
import { ContactCard } from '~/components/booking/form/ContactCard'
import { CouponCard } from '~/components/booking/form/CouponCard'
import { PolicyCard } from '~/components/booking/form/PolicyCard'
import { ToggleSwitch } from '~/components/kit/buttons/ToggleSwitch'
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { hotelProduct } from '~/services/hotels/hotelProduct'
import styles from './booking.module.css'
import { GuestCard } from './GuestCard'
import type { Hotel } from './Hotel'

interface StayFormProps {
  store: Hotel
  form: Form
  /** Whether the form can be changed; otherwise it shows what was entered, to be confirmed. */
  isEditing: boolean
}

/** The form of a stay: who sleeps there, what the travel policy asks for, coupons and contact. */
export const StayForm = observer((props: StayFormProps) => {
  // The props are also kept whole, because the guest and policy cards take the same three.
  const { store, form, isEditing } = props
  const { param, data, isPrivate, businessInfo } = store.props
  // The arrival text loses its first 11 characters, the date and the separator, which leaves the
  // time. The excess row shows the traveller's part, capped at the amount due: an excess of 120
  // with 100 due after coupons reads 100. Where self-payment is a condition of the booking the
  // switch is disabled, and the store would keep it on anyway. Its handler can be passed bare
  // because the store binds its methods.
  return (
    <>
      <Card rows>
        <InfoItem label="房间数" value={`${param.RoomCount}间(最多可住2成人/每间房)`} />
        {param.isSmallhours && <InfoItem label="预计到店" value={param.arriveInDate?.slice(11)} />}
      </Card>
      <GuestCard {...props} />
      {!isPrivate && (
        <PolicyCard {...props} settled={businessInfo?.info}>
          {store.excess > 0 && (
            <div className={styles.excess}>
              <p>
                超出差旅政策限制的金额：<b>{store.getSpotFee}</b>元现付
              </p>
              <ToggleSwitch
                label="自付超出差旅政策限制的金额"
                checked={store.entries.beyondPolicy}
                disabled={!isEditing || data.IsHotelAllowSelfPay}
                onChange={store.toggleBeyondPolicy}
              />
            </div>
          )}
        </PolicyCard>
      )}
      <CouponCard store={store} isEditing={isEditing} product={hotelProduct(store.props)} />
      <ContactCard
        {...{ form, isEditing }}
        isRemarkLong
        contact={store.entries.booking}
        remarkHint="您可在此提出您的特殊需求"
        onChange={(booking) => store.change({ booking })}
      />
    </>
  )
})
