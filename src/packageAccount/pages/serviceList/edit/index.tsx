/*
 * Renders the form for a new service ticket, whose values live in a NewTicket. The fields show
 * parts of its draft and report changes through edit, which replaces the draft for the next
 * render. The order number has no change handler of its own: a click opens OrderChoice, and the
 * choice made there goes through the same edit.
 */
import { useState } from 'react'
import { OrderChoice } from '~/components/afterSales/OrderChoice'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { businessType } from '~/services/codes/serviceTickets'
import { NewTicket } from './NewTicket'

export default HOC()(function ServiceEdit() {
  // begin is started by the page and not by the submit button, so the older tickets can be read
  // while the user is still writing.
  const ticket = useModel(
    () => new NewTicket(),
    (made) => made.begin(),
  )
  const [orderVisible, setOrderVisible] = useState(false)
  // edit is taken off the ticket here, and submit goes to the button as it is; both work only
  // because NewTicket binds its methods.
  const { form, draft, needsOrder, edit } = ticket
  // The key of the order number changes with needsOrder, so switching between a type that needs an
  // order and one that does not mounts a fresh InfoItem. Each getField is spread first, so the
  // props written after it win.
  return (
    <Page>
      <Navbar>创建服务单</Navbar>
      <Cards>
        <Card rows>
          <PickerItem
            label="类型"
            range={businessType}
            rangeKey="name"
            value={draft.businessTypeID}
            onChange={({ value }) => edit({ businessTypeID: value })}
          />
          <InfoItem
            key={String(needsOrder)}
            {...form.getField(draft.orderNr)}
            label="订单号"
            isEditing
            required={needsOrder}
            optional={!needsOrder}
            onClick={() => setOrderVisible(true)}
          />
          <InputItem
            {...form.getField(draft.contactMobile, 'phone')}
            label="联系手机"
            required
            type="phone"
            onChange={(contactMobile) => edit({ contactMobile })}
          />
          <InputItem
            {...form.getField(draft.remark)}
            label="问题描述"
            required
            textarea
            placeholder="请填写您的问题描述"
            onChange={(remark) => edit({ remark })}
          />
        </Card>
      </Cards>
      <BottomBar>
        <Button onClick={ticket.submit}>提交</Button>
      </BottomBar>
      {orderVisible && <OrderChoice onChoose={(orderNr) => edit({ orderNr })} onBack={() => setOrderVisible(false)} />}
    </Page>
  )
})
