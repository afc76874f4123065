/*
 * Lists the accounts of an arrival, one check item each, and hands each decision back to it: a tap
 * chooses, the button confirms, and closing the popup or going back cancels. It keeps no state of
 * its own and, as an observer, is drawn again when the choice changes.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { Arrival } from './Arrival'
import styles from './login.module.css'

/** Users with accounts in several companies say for which one they sign in. */
export default observer(function CompanyChoice({ arrival }: { arrival: Arrival }) {
  // The check mark compares by identity: chosen has to be the very object that stands in accounts,
  // as an equal copy would leave its row unchecked.
  const { accounts, chosen } = arrival
  return (
    <FloatLayout popup title="选择公司" onClose={arrival.cancel}>
      <Navbar onBack={arrival.cancel}>选择公司</Navbar>
      <Cards className={styles.companies}>
        {accounts.map((account) => (
          <Card key={account.PersonCode} rows>
            <CheckItem
              transparent
              position="right"
              checked={account === chosen}
              onChange={() => arrival.choose(account)}
            >
              {account.CompanyCName}
            </CheckItem>
          </Card>
        ))}
      </Cards>
      <BottomBar>
        <Button onClick={arrival.confirm}>确定</Button>
      </BottomBar>
    </FloatLayout>
  )
})
