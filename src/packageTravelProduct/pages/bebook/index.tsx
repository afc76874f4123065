/*
 * Shows the confirmation page for using a presale purchase on a chosen day. The page query carries
 * the purchase as JSON; open turns it into a Bebook, whose book is then loaded, and AskedView
 * hands the loaded Offer to Reserving. Everything that the user enters lives in the Bebook; the
 * one state kept here is whether the employee picker is open. Without a complete handoff there is
 * no Bebook, and the page shows a text that sends the user back to the choice of the day.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { BookedTour } from '~/components/tours/booking/BookedTour'
import { EmployeePicker } from '~/components/travellers/employees/EmployeePicker'
import { SelectPassenger } from '~/components/travellers/SelectPassenger'
import { currentPage } from '~/platform/navigation'
import { parseJson } from '~/platform/request'
import { PolicyProduct } from '~/services/codes/policies'
import type { AccountRecord } from '~/services/methods/account'
import type { ReservationHandoff } from '~/services/tours/booking/presalePurchase'
import { Bebook } from './Bebook'
import styles from './bebook.module.css'
import type { Offer } from './reservation'

/**
 * Must stay an observer: quantity, contact, people and rule state are read from the model during
 * render, and this is what draws the form again when they change. The offer arrives as a prop,
 * already loaded, so nothing here has to deal with a missing price or unit.
 */
const Reserving = observer(({ page, book }: { page: Bebook; book: Offer }) => {
  // Mounts the employee picker while true. Choosing passengers does not close it here; only its
  // onBack sets this to false.
  const [showStaff, setShowStaff] = useState(false)
  // Several methods of the page, such as changeContact, setQty and submit, are handed on as bare
  // functions, so Bebook has to keep them bound to itself.
  const { qty, contact, changeContact } = page
  // The price is the surcharge for one person, shown beside the quantity, while page.difference is
  // the total in the bottom bar. Both are hidden when the day costs no more.
  const { price, subName, unit } = book
  return (
    <>
      <Cards>
        <BookedTour name={book.product.Name} subName={subName} />
        <Card title="预约使用日期" rightContent={<b>{book.date}</b>} rows>
          <InfoItem label={subName} note={`可约数量：${unit.BalanceQty}`} text={`×${qty}`}>
            {page.isQtyFixed ? undefined : <InputNumber value={qty} max={unit.BalanceQty} onChange={page.setQty} />}
          </InfoItem>
          {price > 0 && (
            <p className={styles.difference}>
              特殊预约日子需支付差价
              <Price size="text" value={price} unit={`X${qty}人`} />
            </p>
          )}
          <InfoItem
            isEditing
            label="出行人"
            text={page.people.map(({ shown }) => shown).join()}
            onClick={() => setShowStaff(true)}
          />
        </Card>
        <SelectPassenger ticketType={page.ticketType} passengers={page.guests} onChange={page.setGuests} />
        <Card title="预约人信息" rows>
          <InputItem
            label="预约人姓名"
            value={contact.ContactPerson}
            onChange={(ContactPerson) => changeContact({ ContactPerson })}
          />
          <InputItem
            label="预约人手机"
            type="phone"
            value={contact.ContactMobile}
            onChange={(ContactMobile) => changeContact({ ContactMobile })}
          />
          <InputItem
            label="预约人邮箱"
            type="email"
            value={contact.ContactEmail}
            onChange={(ContactEmail) => changeContact({ ContactEmail })}
          />
        </Card>
        <Card rows>
          <CheckItem transparent checked={page.ruleChecked} onChange={page.toggleRule}>
            <DescribePopup
              className={styles.rules}
              content="预约规则明细预约规则明细预约规则明细"
              renderContent="预约规则明细"
            />
          </CheckItem>
        </Card>
      </Cards>
      <BottomBar
        start={
          price > 0 && (
            <span>
              总差价金额：
              <Price value={page.difference} />
            </span>
          )
        }
      >
        <Button onClick={page.submit}>确定预约</Button>
      </BottomBar>
      {showStaff && (
        <EmployeePicker
          productType={PolicyProduct.Train}
          staffData={page.passengers}
          onChange={page.setPassengers}
          onBack={() => setShowStaff(false)}
        />
      )}
    </>
  )
})

/**
 * Gives undefined instead of throwing when the query holds no usable purchase, which the page
 * shows as expired.
 */
function open(user: AccountRecord): Bebook | undefined {
  const data = parseJson<ReservationHandoff>(currentPage().query.data ?? '')
  // The type argument of parseJson checks nothing at run time, so the four values that the booking
  // cannot do without are tested here; an empty one counts as missing. The quantity and
  // passengerInfoOption are not required.
  const isWhole = data?.psoid && data.orderId && data.shortNr && data.date
  return isWhole ? new Bebook(data, user) : undefined
}

export default HOC()(function TravelProductBebook() {
  const user = useUser()
  // The second function also runs without a model, hence the optional call.
  const page = useModel(
    () => open(user),
    (made) => made?.book.load(),
  )
  return (
    <Page>
      <Navbar>预约确认</Navbar>
      {page ? (
        <AskedView asked={page.book}>{(book) => <Reserving page={page} book={book} />}</AskedView>
      ) : (
        <NoData text="预约信息已失效，请返回重新选择日期" />
      )}
    </Page>
  )
})
