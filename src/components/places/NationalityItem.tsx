/*
 * Gives a form row its list of countries: where the rows come from, what identifies and names
 * them, and which of them answer a typed word. The row itself is ListPickerItem, which receives
 * this description together with the props of the owner.
 */
import type { FieldCheck } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { mapReply } from '~/services/core/backend/reply'
import type { Nationality } from '~/services/methods/places'
import { NationalityInfo } from '~/services/places/places'

export const nationalities: PickerList<Nationality> = {
  title: '选择国籍',
  placeholder: '输入关键字',
  // A reply that lacks the list counts as an empty list.
  rows: async () => mapReply(await NationalityInfo.getList({}), ({ NationalityList }) => NationalityList ?? []),
  keyOf: ({ Code }) => Code,
  textOf: ({ CName }) => CName,
  // Code and both names are searched as one upper-case text, so case does not matter. The line
  // breaks between them prevent a hit made of the end of one and the beginning of another.
  matches: ({ Code, CName, EName }, text) => `${Code}\n${CName}\n${EName}`.toUpperCase().includes(text.toUpperCase()),
}

interface NationalityItemProps extends FieldCheck<string | null> {
  label?: string
  /** The name of the country whose code is the value. */
  text?: string
  isEditing?: boolean
  onChange: (country: Nationality) => void
}

/** A form row that chooses a country. */
export const NationalityItem = (props: NationalityItemProps) => <ListPickerItem {...props} list={nationalities} />
