/*
 * Shows one invoice, chosen by the DNr in the page's query, and offers its files for download.
 * Record draws the facts and, when the files are pictures, the first of them, while FileChooser
 * lets the user tick which files to fetch. Page and chooser read files, ticks and the open state
 * from one InvoiceDetailStore, so neither keeps a copy that could fall out of step.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { InvoiceStatus } from '~/components/invoices/InvoiceStatus'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Price } from '~/components/kit/display/Price'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { AskedView } from '~/components/kit/lists/AskedView'
import { previewImage } from '~/components/kit/pictures/previewImage'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { formatTime } from '~/services/core/values/dates'
import { orderNumbersOf } from '~/services/invoices/invoices'
import type { InvoiceRecord } from '~/services/methods/afterSales'
import { InvoiceDetailStore } from './InvoiceDetailStore'
import styles from './invoiceDetail.module.css'

/**
 * The list of pictures decides the layout. With pictures, the status card holds a button on the
 * first one and the facts move to a card of their own; with an empty list the facts stand in the
 * status card under a heading. The number on the picture appears from two pictures on: three show
 * 3, a single one shows none.
 */
function Record({ record, pictures }: { record: InvoiceRecord; pictures: string[] }) {
  const status = <InvoiceStatus record={record} />
  const facts = (
    <Facts
      facts={[
        ['发票类型:', record.DocNatureName],
        ['抬头:', record.Headline],
        ['单号:', orderNumbersOf(record).join(' ')],
        ['申请时间:', formatTime(record.CreateDate, 'YYYY-MM-DD HH:mm')],
        ['开票金额:', <Price key="amount" size="text" value={record.TotalAmount} />],
      ]}
    />
  )
  return (
    <Cards>
      <Card title="发票状态" rightContent={status}>
        {pictures.length > 0 ? (
          <button
            type="button"
            className={styles.picture}
            aria-label={`查看发票图片，共${pictures.length}张`}
            onClick={() => previewImage({ urls: pictures })}
          >
            <img src={pictures[0]} alt="" />
            {pictures.length > 1 && <span>{pictures.length}</span>}
          </button>
        ) : (
          <>
            <h3 className={styles.heading}>发票明细</h3>
            {facts}
          </>
        )}
      </Card>
      {pictures.length > 0 && <Card title="发票明细">{facts}</Card>}
    </Cards>
  )
}

/**
 * The title comes from the suffix: 'pic' gives 图片文件, 'pdf' would give PDF文件. The button mentions
 * .zip from two ticked files on. A file serves as its own key and its own tick, so the files have
 * to differ from one another.
 */
const FileChooser = observer(({ store }: { store: InvoiceDetailStore }) => (
  <FloatLayout
    defaultPopup
    title={`${store.suffix === 'pic' ? '图片' : store.suffix.toUpperCase()}文件`}
    renderFooter={
      <BottomBar start={<CheckBox label="全选" checked={store.allChecked} onChange={store.toggleAll} />}>
        <Button onClick={store.downloadTicked}>下载{store.ticked.length > 1 && '(.zip)'}</Button>
      </BottomBar>
    }
    onClose={store.closeChooser}
  >
    {store.files.map((file, place) => (
      <CheckItem key={file} checked={store.ticked.includes(file)} onChange={() => store.toggle(file)}>
        发票{place + 1}
      </CheckItem>
    ))}
  </FloatLayout>
))

export default HOC()(function InvoiceDetail() {
  const store = useModel(
    () => new InvoiceDetailStore(currentPage().query.DNr),
    ({ detail }) => detail.load(),
  )
  // The arrow hands the result of onShow back to React, which runs it as the clean-up when the
  // page goes or the store changes. Braces without a return would lose it.
  useEffect(() => onShow(store.comeBack), [store])
  // Files of another suffix are no use as an image source, so Record then gets an empty list. The
  // bar with the download button needs at least one file.
  return (
    <Page>
      <Navbar>发票详情</Navbar>
      <AskedView keepsValue asked={store.detail}>
        {(record) => record && <Record record={record} pictures={store.suffix === 'pic' ? store.files : []} />}
      </AskedView>
      {store.files.length > 0 && (
        <BottomBar>
          <Button onClick={store.download}>下载发票</Button>
        </BottomBar>
      )}
      {store.showFloat && <FileChooser store={store} />}
    </Page>
  )
})
