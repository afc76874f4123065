import type { FieldCheck } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { isEnglishName } from './EditedTraveller'

interface EnglishNameItemProps extends FieldCheck<string> {
  label: string
  placeholder: string
  onChange: (name: string) => void
}

/** The form row for a family or given name as tickets need it. */
export const EnglishNameItem = (row: EnglishNameItemProps) => (
  <InputItem {...row} validator={isEnglishName} errorInfo={row.value?.trim() && `${row.label}请填写英文字母`} />
)
