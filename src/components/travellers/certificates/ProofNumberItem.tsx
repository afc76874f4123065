import type { FieldCheck } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'

interface ProofNumberItemProps extends FieldCheck<string> {
  /** The type of the document: an identity card has 18 characters. */
  type: string
  onChange: (number: string) => void
}

/** The form row for the number of an identity document. */
export const ProofNumberItem = ({ type, onChange, ...row }: ProofNumberItemProps) => (
  <InputItem
    label="证件号码"
    type="idcard"
    {...row}
    validator={(number) => type !== 'ID' || !number || number.length === 18}
    errorInfo={row.value ? '身份证号码位数要求在18位' : '证件号码不能为空'}
    onChange={(text) => onChange(text.replace(/\s/g, ''))}
  />
)
