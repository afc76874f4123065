/*
 * Shows the chosen invoice title as a row and opens a popup with the saved titles. From there the
 * user picks a title, or opens the editor to add or change one. A picked title and a saved one
 * take the same path: the popups close and the title goes to the owner, who passes it back as
 * value.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { InvoiceTitles } from '~/components/invoices/InvoiceTitles'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Tag } from '~/components/kit/display/Tag'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { TitleKind } from '~/services/codes/invoices'
import type { InvoiceHead } from '~/services/methods/afterSales'
import { InvoiceEdit } from './InvoiceEdit'
import styles from './InvoiceItem.module.css'

/**
 * The checked value is a string, while this row's value is a whole title, hence the Omit. The
 * other check properties are passed on to InfoItem untouched.
 */
interface InvoiceItemProps extends Omit<FieldCheck<string>, 'value'> {
  label?: string
  required?: boolean
  placeholder?: string
  isEditing?: boolean
  value?: InvoiceHead
  onChange: (title: InvoiceHead) => void
}

/** A row that chooses the title of an invoice among those the user has saved, and saves further ones. */
export const InvoiceItem = observer(
  ({ label = '发票抬头', isEditing = false, value, onChange, ...row }: InvoiceItemProps) => {
    // One store for the life of the row, so opening the popup again shows the titles already
    // loaded.
    const [store] = useState(() => new InvoiceTitles())
    const [isOpen, setOpen] = useState(false)
    // Three cases: undefined keeps the editor closed, an empty object opens it for a new title,
    // and an object with a title opens it for that one. The wrapper is needed because a bare
    // undefined title couldn't tell "new" from "closed".
    const [edited, setEdited] = useState<{ title?: InvoiceHead }>()
    // Loads when the row mounts, not when the popup opens.
    useEffect(() => void store.load(), [store])

    // Closes the editor as well as the list, since after a save both are open. A title that was
    // merely edited is thereby chosen too.
    function take(title: InvoiceHead): void {
      setEdited(undefined)
      setOpen(false)
      onChange(title)
    }
    return (
      <>
        <InfoItem {...row} label={label} value={value?.Headline} isEditing={isEditing} onClick={() => setOpen(true)} />
        {isOpen && (
          <FloatLayout
            defaultPopup
            title="选择发票抬头"
            renderFooter={
              <BottomBar>
                <Button onClick={() => setEdited({})}>新增发票抬头</Button>
              </BottomBar>
            }
            onClose={() => setOpen(false)}
          >
            <AskedListView
              list={store.titles}
              renderRow={(title) => (
                <CheckItem
                  checked={title.ID === value?.ID}
                  actions={
                    <IconButton icon="edit" label={`编辑${title.Headline}`} onClick={() => setEdited({ title })} />
                  }
                  onChange={() => take(title)}
                >
                  <p>
                    {title.Headline} {title.IsDefault && <Tag tone="blue">默认</Tag>}
                  </p>
                  <small className={styles.kind}>
                    {title.InvoiceTypeID === TitleKind.Personal ? '个人' : '企业'}抬头
                  </small>
                </CheckItem>
              )}
              renderEmpty={<NoData text="还没有发票抬头" />}
            />
          </FloatLayout>
        )}
        {edited && (
          <InvoiceEdit
            value={edited.title}
            onBack={() => setEdited(undefined)}
            onChange={async (draft) => {
              // Without a saved title the editor stays open and keeps what was typed. What goes to
              // the owner is the store's result, not the draft.
              const saved = await store.save(draft)
              if (saved) take(saved)
            }}
          />
        )}
      </>
    )
  },
)
