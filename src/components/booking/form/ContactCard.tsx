/*
 * Shows the contact's name, phone, email and remark as rows, for editing or for reading. It keeps
 * no state: an edit passes a copy of the contact with one field replaced to onChange, and the new
 * text appears once the parent hands that copy back. The remark row is left out when its hint is
 * null, and also when reading an empty remark.
 */
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import type { BookingContact } from '~/services/booking/bookingForm'

interface ContactCardProps {
  contact: BookingContact
  /**
   * The rows register their current text here, phone and email with checks of their own; running
   * the checks is left to the form's owner.
   */
  form: Form
  isEditing?: boolean
  /** What the empty row "附加信息" says; null where the product asks for remarks elsewhere. */
  remarkHint?: string | null
  /** The row "附加信息" takes several lines. */
  isRemarkLong?: boolean
  /**
   * Receives the whole contact, so it can replace the old one without merging.
   */
  onChange: (contact: BookingContact) => void
}

/** The person whom the order system turns to about a booking. */
export const ContactCard = ({
  contact,
  form,
  isEditing = true,
  remarkHint = '备注',
  isRemarkLong,
  onChange,
}: ContactCardProps) => (
  <Card title="联系人信息" rows>
    <InputItem
      {...form.getField(contact.ContactPerson)}
      label="姓名"
      isEditing={isEditing}
      onChange={(ContactPerson) => onChange({ ...contact, ContactPerson })}
    />
    <InputItem
      {...form.getField(contact.ContactMobile, 'phone')}
      label="联系号码"
      placeholder="请输入手机号码"
      type="phone"
      isEditing={isEditing}
      onChange={(ContactMobile) => onChange({ ...contact, ContactMobile })}
    />
    <InputItem
      {...form.getField(contact.ContactEmail, 'email')}
      optional
      label="电子邮箱"
      placeholder="请输入邮箱账号"
      type="email"
      isEditing={isEditing}
      onChange={(ContactEmail) => onChange({ ...contact, ContactEmail })}
    />
    {remarkHint !== null && (isEditing || contact.Remark) && (
      <InputItem
        {...form.getField(contact.Remark)}
        optional
        label="附加信息"
        placeholder={remarkHint}
        textarea={isRemarkLong}
        isEditing={isEditing}
        onChange={(Remark) => onChange({ ...contact, Remark })}
      />
    )}
  </Card>
)
