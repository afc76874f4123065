/*
 * Binds an e-mail address through the shared BindingPage.
 */
import { BindingPage } from '~/components/account/BindingPage'
import { HOC } from '~/components/shell/HOC'

export default HOC()(function BindEmail() {
  return <BindingPage kind="Email" />
})
