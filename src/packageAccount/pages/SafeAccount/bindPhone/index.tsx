/*
 * Binds a telephone number through the shared BindingPage, which holds the area code that the
 * prefix shows and changes.
 */
import { BindingPage } from '~/components/account/BindingPage'
import { AreaCodeItem } from '~/components/places/PhoneItem'
import { HOC } from '~/components/shell/HOC'

export default HOC()(function BindPhone() {
  return (
    <BindingPage
      kind="Phone"
      renderPrefix={({ areaCode, setAreaCode }) => <AreaCodeItem value={areaCode} onChange={setAreaCode} />}
    />
  )
})
