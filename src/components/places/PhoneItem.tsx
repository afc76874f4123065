/*
 * Joins a mobile number and its calling code in one form row. Both values belong to the owner and
 * are reported separately, through onChange and onAreaCode; the only state here is whether the
 * list of codes is open. The code also takes part in checking the number.
 */
import { useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ListPicker, type PickerList } from '~/components/kit/pickers/ListPicker'
import { mapReply } from '~/services/core/backend/reply'
import { isMobileOf } from '~/services/core/values/checks'
import { firstOfEach } from '~/services/core/values/lists'
import { DestInfo } from '~/services/places/places'
import styles from './PhoneItem.module.css'

interface AreaCode {
  Name?: string
  AreaCode: string
}

/**
 * Serves as key and as filter: an entry with an empty code is falsy and drops out before the
 * duplicates do.
 */
const codeOf = ({ AreaCode }: AreaCode) => AreaCode

const areaCodes: PickerList<AreaCode> = {
  title: '选择区号',
  placeholder: '输入关键字',
  // Countries that share a code stand there once.
  rows: async () =>
    mapReply(await DestInfo.getList({}), ({ DistrictCountrys }) =>
      firstOfEach((DistrictCountrys ?? []).filter(codeOf), codeOf),
    ),
  keyOf: codeOf,
  textOf: (country) => `+${country.AreaCode} ${country.Name ?? ''}`,
}

interface AreaCodeItemProps {
  /**
   * Without the plus sign, which is added for display: 86 is shown as +86.
   */
  value: string
  onChange: (code: string) => void
}

/** The calling code before a number: a tap chooses another. */
export function AreaCodeItem({ value, onChange }: AreaCodeItemProps) {
  // The list is mounted only while this is true, so each opening starts with a fresh picker.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <button type="button" className={styles.code} aria-label={`区号+${value}`} onClick={() => setOpen(true)}>
        +{value}
        <Iconfont icon="arrow-down" size={10} />
      </button>
      {isOpen && (
        <ListPicker
          {...areaCodes}
          value={value}
          onChange={(country) => onChange(country.AreaCode)}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
}

/**
 * The remaining props are spread after the built-in check and error text and so win over them. An
 * empty number passes that check and has no error text.
 */
interface PhoneItemProps extends FieldCheck<string> {
  label?: string
  areaCode: string
  /**
   * Receives the number without white space and hyphens: "138 0000-0001" arrives as "13800000001".
   */
  onChange: (phone: string) => void
  onAreaCode: (code: string) => void
}

/** A form row for a mobile number with its calling code. */
export const PhoneItem = ({ label = '手机号码', areaCode, onChange, onAreaCode, ...row }: PhoneItemProps) => (
  <InputItem
    label={label}
    type="phone"
    prefix={<AreaCodeItem value={areaCode} onChange={onAreaCode} />}
    validator={(phone) => !phone || isMobileOf(phone, areaCode)}
    errorInfo={row.value ? '手机号码格式不正确' : ''}
    {...row}
    onChange={(text) => onChange(text.replace(/[\s-]/g, ''))}
  />
)
