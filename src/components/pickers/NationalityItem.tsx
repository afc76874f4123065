/*
 * Describes to a list picker how countries are fetched, keyed, named and matched, and binds that
 * description to a form row. Typed words are compared with the fetched rows right here, so they
 * need no further request.
 */
import type { FieldCheck } from '~/components/forms/Form'
import type { Nationality } from '~/services/methods/places'
import { NationalityInfo } from '~/services/places'
import { mapReply } from '~/services/reply'
import type { PickerList } from './ListPicker'
import { ListPickerItem } from './ListPickerItem'

export const nationalities: PickerList<Nationality> = {
  title: '选择国籍',
  placeholder: '输入关键字',
  rows: async () => mapReply(await NationalityInfo.getList({}), ({ NationalityList }) => NationalityList ?? []),
  keyOf: ({ Code }) => Code,
  textOf: ({ CName }) => CName,
  // The line breaks keep a word from matching across the end of one field and the start of the
  // next. Both sides are in upper case, so "cn" finds the code CN.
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
