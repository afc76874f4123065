/*
 * Adds or changes a frequent traveller's airline card. An EntryForm, made once from the page's
 * query, holds the entry and saves it; the page offers the airlines to choose from and a field for
 * the number.
 */
import { useEffect, useState } from 'react'
import { FormPage } from '~/components/account/FormPage'
import { InputItem } from '~/components/kit/forms/InputItem'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { airlineCards, EntryForm } from '~/services/account/EntryForm'
import { getAirCompanyInfo } from '~/services/account/getAirCompanyInfo'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

export default HOC()(function AddAirCade() {
  const [form] = useState(() => new EntryForm(airlineCards, currentPage().query))
  useEffect(() => QlpTrack('修改航空公司卡信息'), [])
  // Choosing an airline sets name, short name and code in one change, so they stay together. The
  // entry's present number is only a placeholder; what the user types is kept apart in form.typed.
  const { AirwayShortName, Issuer, Value } = form.entry
  return (
    <FormPage title={`${form.isNew ? '新增' : '修改'}航空公司卡信息`} action="完成" onSubmit={form.save}>
      <ListPickerItem
        label="名称:"
        placeholder="请选择航空公司"
        value={Issuer}
        text={AirwayShortName || Issuer}
        list={{ title: '航空公司', rows: getAirCompanyInfo, keyOf: ({ c }) => c, textOf: ({ n }) => n }}
        onChange={({ n, sn, c }) => form.change({ Name: n, AirwayShortName: sn, Issuer: c })}
      />
      <InputItem
        label="卡号"
        type="idcard"
        placeholder={Value || '请输入卡号'}
        value={form.typed}
        onChange={form.setNumber}
      />
    </FormPage>
  )
})
