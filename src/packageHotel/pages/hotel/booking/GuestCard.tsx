/*
 * Lists the guests room by room and sends edits back to the Hotel by room and place. Guest draws a
 * locked name, one name input or a pair of Latin inputs; when the form is not being edited, the
 * names of a room are joined in one line instead. The store replaces the changed arrays, which
 * makes the observer draw again.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './booking.module.css'
import { guestName, type HotelGuest } from './guests'
import type { Hotel } from './Hotel'

interface GuestProps {
  guest: HotelGuest
  form: Form
  /** The guests cannot be changed: they are the travellers of an application. */
  isLocked: boolean
  /**
   * Takes just the changed fields, which the store merges over the guest. Switching the script
   * therefore keeps the names typed in both.
   */
  onChange: (values: Partial<HotelGuest>) => void
  /** Removes the guest; missing for the first guest of a room, who stays. */
  onRemove?: () => void
}

/**
 * Holds no state of its own. Guests are keyed by their place, so state kept here would pass to the
 * next guest when one is removed.
 */
function Guest({ guest, form, isLocked, onChange, onRemove }: GuestProps) {
  // Shared by the three layouts below. The link names the script that a tap switches to: a guest
  // in Latin letters sees 中文名.
  const actions = (
    <>
      {!isLocked && (
        <Button kind="link" className={styles.script} onClick={() => onChange({ checked: !guest.checked })}>
          {guest.checked ? '中文名' : '英文名'}
        </Button>
      )}
      {onRemove && <IconButton className={styles.remove} icon="minus-circle" label="删除入住人" onClick={onRemove} />}
    </>
  )
  // Tested before the script, because guestName already words both kinds as plain text.
  if (isLocked)
    return (
      <InfoItem label="姓名" {...form.getField(guestName(guest))}>
        {guestName(guest)}
        {actions}
      </InfoItem>
    )
  if (!guest.checked)
    return (
      <InputItem
        {...form.getField(guest.Name)}
        label="姓名"
        placeholder="姓名"
        suffixRender={actions}
        onChange={(Name) => onChange({ Name })}
      />
    )
  // The two parts are stored apart and joined by guestName: LIU and TOVI become LIU/TOVI. The
  // actions hang on the second input so that they appear once.
  return (
    <div className={styles.latin}>
      <InputItem
        {...form.getField(guest.PersonLastNameEN)}
        label="姓名"
        placeholder="姓:LIU"
        onChange={(PersonLastNameEN) => onChange({ PersonLastNameEN })}
      />
      <span>/</span>
      <InputItem
        {...form.getField(guest.PersonFirstNameEN)}
        placeholder="名:TOVI"
        align="left"
        suffixRender={actions}
        onChange={(PersonFirstNameEN) => onChange({ PersonFirstNameEN })}
      />
    </div>
  )
}

/** The guests of each room, and the phone number at which the hotel reaches them. */
export const GuestCard = observer(({ store, form, isEditing }: { store: Hotel; form: Form; isEditing: boolean }) => {
  // Any value but undefined locks the guests, null included.
  const isLocked = store.props.param.BTANr !== undefined
  // A room's phone is that of its first guest, so it is read from and written to place 0, even
  // when the names are locked. In a room without guests the change finds nobody to update. The add
  // link disappears at two guests, the same limit that addGuest enforces, and place 0 gets no
  // remove button, just as removeGuest keeps it.
  return (
    <Card title="入住信息" text="(姓名与证件保持一致)" rows>
      {store.entries.roomInfos.map((guests, room) => (
        <section key={room} className={styles.guests} aria-label={`房间${room + 1}`}>
          {isEditing ? (
            <>
              <h3>
                房间{room + 1}
                {guests.length < 2 && !isLocked && (
                  <Button kind="link" onClick={() => store.addGuest(room)}>
                    +新增
                  </Button>
                )}
              </h3>
              {guests.map((guest, place) => (
                <Guest
                  key={place}
                  {...{ guest, form, isLocked }}
                  onChange={(values) => store.changeGuest(room, place, values)}
                  onRemove={place > 0 ? () => store.removeGuest(room, place) : undefined}
                />
              ))}
            </>
          ) : (
            <InfoItem label={`房间${room + 1}`} value={guests.map(guestName).join('、')} />
          )}
          <InputItem
            {...form.getField(guests[0]?.Phone ?? '')}
            label="手机号码"
            placeholder="手机号码"
            type="phone"
            isEditing={isEditing}
            onChange={(Phone) => store.changeGuest(room, 0, { Phone })}
          />
        </section>
      ))}
    </Card>
  )
})
