/*
 * Lets the user pick a saved invoice title, or open one for editing. The list and the edit popup
 * share one InvoiceTitles, through which titles are loaded, saved and deleted. The list stays
 * mounted beneath the edit popup, so closing that returns to it without a new load from here.
 */
import { useEffect, useState } from 'react'
import { InvoiceTitles } from '~/components/invoices/InvoiceTitles'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tag } from '~/components/kit/display/Tag'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { TitleKind } from '~/services/codes/invoices'
import type { InvoiceHead } from '~/services/methods/afterSales'
import { InvoiceHeaderEdit } from './InvoiceHeaderEdit'
import styles from './invoiceEdit.module.css'

interface InvoiceHeaderListProps {
  /**
   * Picking does not close the list; the caller does that by no longer drawing it.
   * InvoiceRequest.chooseTitle keeps it open when it refuses a title.
   */
  onChange: (title: InvoiceHead) => void
  onClose: () => void
}

/** The book of the titles that the user has saved; drawn while it is open. */
export function InvoiceHeaderList({ onChange, onClose }: InvoiceHeaderListProps) {
  const [book] = useState(() => new InvoiceTitles())
  // Has three states: undefined means no edit popup, {} a new title, and { title } an existing
  // one.
  const [edited, setEdited] = useState<{ title?: InvoiceHead }>()
  // The void drops the promise of load, as an effect may return only a clean-up function or
  // nothing.
  useEffect(() => void book.load(), [book])

  // Any type other than Personal is drawn as a company. The two buttons are siblings rather than
  // nested, so a tap on edit does not also choose the title.
  function renderTitle(title: InvoiceHead) {
    const isPersonal = title.InvoiceTypeID === TitleKind.Personal
    return (
      <div className={styles.title}>
        <button type="button" className={styles.choose} onClick={() => onChange(title)}>
          <Iconfont icon={isPersonal ? 'personal' : 'building'} size={20} />
          <span>
            <strong>{title.Headline}</strong>{' '}
            <Tag tone={isPersonal ? 'grey' : 'blue'}>{isPersonal ? '个人' : '企业'}</Tag>
            {title.TaxpayerIDNr && <small>{title.TaxpayerIDNr}</small>}
          </span>
        </button>
        <IconButton icon="edit-title" label={`编辑${title.Headline ?? ''}`} onClick={() => setEdited({ title })} />
      </div>
    )
  }
  return (
    <>
      <PopupPage
        title="选择发票抬头"
        onBack={onClose}
        footer={
          <BottomBar>
            <Button onClick={() => setEdited({})}>+新增发票抬头</Button>
          </BottomBar>
        }
      >
        <AskedListView
          cards
          list={book.titles}
          renderRow={renderTitle}
          renderEmpty={<NoData text="还没有发票抬头" />}
        />
      </PopupPage>
      {edited && <InvoiceHeaderEdit book={book} data={edited.title} onClose={() => setEdited(undefined)} />}
    </>
  )
}
