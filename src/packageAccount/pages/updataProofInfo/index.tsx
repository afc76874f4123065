/*
 * Adds or edits one identity document of the user. An EntryForm built from the page's query holds
 * the entry; the inputs write their changes to it, and the confirm button calls its save.
 */
import { useState } from 'react'
import { FormPage } from '~/components/account/FormPage'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { documentKindOf, documentKinds } from '~/services/account/documentKinds'
import { documents, EntryForm } from '~/services/account/EntryForm'

export default HOC()(function UndataProoInfo() {
  // Created once, so that typed values survive later renders.
  const [form] = useState(() => new EntryForm(documents, currentPage().query))
  const { Name, Value, EndDate } = form.entry
  // The stored number appears only as a placeholder, while the field's value is what has been
  // typed. Whitespace is removed first: '12 34' is set as '1234'. For the kind 'ID' no expiry date
  // is asked.
  return (
    <FormPage title={form.isNew ? '新增' : '编辑'} action="确定" onSubmit={form.save}>
      <PickerItem
        label="证件类型:"
        placeholder="请选择证件类型"
        range={documentKinds}
        value={Name && documentKindOf(Name).value}
        onChange={({ value }) => form.change({ Name: value })}
      />
      <InputItem
        label="证件号码:"
        type="idcard"
        placeholder={Value || '请输入证件号码'}
        value={form.typed}
        onChange={(text) => form.setNumber(text.replace(/\s/g, ''))}
      />
      {Name !== 'ID' && (
        <DatePicker
          label="有效期:"
          placeholder="请选择有效期"
          value={EndDate}
          onChange={(date) => form.change({ EndDate: date })}
        />
      )}
    </FormPage>
  )
})
