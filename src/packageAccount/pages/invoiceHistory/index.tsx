/*
 * Lists the invoices requested so far, each as a card with its facts and a button to the detail
 * page. The rows are read through AskedRows and drawn by renderRecord; the only state of a card is
 * whether its order numbers are unfolded.
 */
import { useState } from 'react'
import { InvoiceStatus } from '~/components/invoices/InvoiceStatus'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { AskedRows } from '~/services/core/async/AskedRows'
import { formatTime } from '~/services/core/values/dates'
import { getDocMgtReportByCondition, orderNumbersOf } from '~/services/invoices/invoices'
import type { InvoiceRecord } from '~/services/methods/afterSales'
import styles from './invoiceHistory.module.css'

/**
 * Up to this many order numbers are shown without a button. With five, the first three appear
 * above 更多单号, and a tap shows all five.
 */
const SHOWN_NUMBERS = 3

/**
 * Each card has its own isUp, so unfolding one leaves the others folded. The number is the key of
 * its line, so numbers within one invoice have to be distinct.
 */
function Orderlist({ numbers }: { numbers: string[] }) {
  const [isUp, setUp] = useState(false)
  return (
    <>
      {(isUp ? numbers : numbers.slice(0, SHOWN_NUMBERS)).map((number) => (
        <p key={number}>{number}</p>
      ))}
      {numbers.length > SHOWN_NUMBERS && (
        <Button kind="link" onClick={() => setUp(!isUp)}>
          {isUp ? '收起' : '更多单号'}
          <Iconfont icon={isUp ? 'arrow-up' : 'arrow-down'} size={12} />
        </Button>
      )}
    </>
  )
}

/**
 * Needs nothing from the page, so it stands outside the component and stays the same function
 * between renders. The DNr put into the address is what the detail page reads from its query to
 * find the record.
 */
const renderRecord = (record: InvoiceRecord) => (
  <Card>
    <Facts
      facts={[
        ['抬头: ', <strong key="title">{record.Headline}</strong>],
        ['开票时间: ', formatTime(record.CreateDate, 'YYYY-MM-DD HH:mm:ss')],
        ['状态: ', <InvoiceStatus key="status" record={record} />],
        ['开票金额: ', <Price key="amount" size="text" value={record.DocTotalAmount} />],
        ['产品单号:', <Orderlist key={record.DNr} numbers={orderNumbersOf(record)} />],
      ]}
    />
    <div className={styles.actions}>
      <Button
        kind="row"
        onClick={() => navigateTo({ url: pageUrl('/packageAccount/pages/invoiceDetail/index', { DNr: record.DNr }) })}
      >
        发票详情
      </Button>
    </div>
  </Card>
)

export default HOC()(function InvoiceHistory() {
  // The reading function is handed to ask uncalled, so the AskedRows itself makes the call and
  // holds the outcome that AskedListView draws.
  const invoiceRecords = useModel(
    () => new AskedRows<InvoiceRecord>(),
    (made) => made.ask(getDocMgtReportByCondition),
  )
  return (
    <Page>
      <Navbar>开票记录</Navbar>
      <AskedListView
        cards
        list={invoiceRecords}
        renderRow={renderRecord}
        renderEmpty={<NoData text="暂无开票记录" />}
      />
    </Page>
  )
})
