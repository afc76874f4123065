import { useEffect } from 'react'
import { FormPage } from '~/components/account/FormPage'
import { InputItem } from '~/components/kit/forms/InputItem'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

/** Holds the place of a page to come: no page leads to it, and it sends nothing. */
export default function EditMyaccount() {
  useEffect(() => QlpTrack('航司常用卡'), [])
  return (
    <FormPage title="航司常用卡" action="确定">
      <InputItem textarea placeholder="" />
    </FormPage>
  )
}
