/*
 * Lists the orders that can be invoiced, lets the user tick them and leads on to the invoice step.
 * One InvoiceSelection holds the rows, the ticks and the amount: each row gets it through Item,
 * and the bottom bar reads the sum and the count from it. The order number in the page's query is
 * handed to the selection when it is made, and its rows are then loaded.
 */
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage, navigateTo } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { InvoiceSelection } from './InvoiceSelection'
import { Item } from './Item'
import styles from './invoiceList.module.css'

const history = (
  <button
    type="button"
    className={styles.history}
    onClick={() => navigateTo({ url: '/packageAccount/pages/invoiceHistory/index' })}
  >
    <Iconfont icon="invoice-history" size={16} />
    开票记录
  </button>
)

export default HOC()(function InvoiceList() {
  const selection = useModel(
    () => new InvoiceSelection(currentPage().query.SOShortNr),
    (made) => made.load(),
  )
  // What onShow returns becomes the effect's cleanup. comeBack is handed over without its object,
  // so it has to work when it is called on its own.
  useEffect(() => onShow(selection.comeBack), [selection])
  return (
    <Page>
      <Navbar rightContent={history}>申请开票</Navbar>
      <PagedListView
        cards
        grows
        byTap
        list={selection.salesOrders}
        renderRow={(order) => <Item order={order} selection={selection} />}
        renderEmpty={<NoData text="暂无可开票的订单" />}
      />
      <BottomBar
        start={
          <div>
            <p>
              开票金额: <Price size="medium" value={selection.amount} />
            </p>
            <p className={styles.count}>已选: {selection.ticked.length}条记录</p>
          </div>
        }
      >
        <Button onClick={selection.toInvoice}>去开票</Button>
      </BottomBar>
    </Page>
  )
})
