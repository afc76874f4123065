/*
 * Shows the present type of document as a row and opens a popup to choose another.
 * CertificateTypes loads the accepted types and keeps the tick; the popup draws its list and ticks
 * from there. Nothing reaches the caller until the choice is confirmed, and then `onChange` gets a
 * whole document, not just a type.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { getCertificateDisplay } from '~/services/travellers/travellers'
import type { CertificateRecord, NewCertificate } from '~/services/travellers/tripCertificate'
import { CertificateTypes, numberFor } from './CertificateTypes'
import styles from './ProofItem.module.css'

interface ProofItemProps<Certificate> extends FieldCheck<string | null> {
  label?: string
  required?: boolean
  isEditing?: boolean
  /** The product that is booked: 8 and 9 for flights, 94 for trains. */
  ProductCategoryID?: number
  /** The traveller's documents, and the one that the editor shows. */
  credentials?: readonly Certificate[]
  /**
   * Sets the first tick at mount; a later change of this prop does not move it.
   */
  selectedCertificate?: CertificateRecord | null
  /** The traveller's own document of the chosen type, or an empty one. */
  onChange?: (certificate: Certificate | NewCertificate) => void
}

/** The row that chooses a type of identity document. `value` is the name of the present one. */
export const ProofItem = observer(
  <Certificate extends CertificateRecord>({
    ProductCategoryID,
    credentials = [],
    selectedCertificate,
    onChange,
    ...row
  }: ProofItemProps<Certificate>) => {
    // Lives as long as the row, not the popup, so a tick is still there when the popup is opened
    // again. The product is read here once, too: another `ProductCategoryID` needs a new mount.
    const [model] = useState(() => new CertificateTypes(ProductCategoryID, selectedCertificate))
    const [isOpen, setOpen] = useState(false)
    // The types are asked for at mount, before the user opens the popup.
    useEffect(() => void model.load(), [model])

    // Closes the popup in either case. With no type ticked, `choose` gives nothing, `onChange` is
    // not called and the present document stays.
    function confirm(): void {
      setOpen(false)
      // Looks through the documents of the latest render, so one that was added since mount can be
      // found.
      const certificate = model.choose(credentials)
      if (certificate) onChange?.(certificate)
    }

    return (
      <>
        <InfoItem {...row} onClick={() => setOpen(true)} />
        {isOpen && (
          <FloatLayout
            defaultPopup
            title="选择证件"
            renderFooter={
              <BottomBar>
                <Button disabled={model.types.state !== 'ready'} onClick={confirm}>
                  确定
                </Button>
              </BottomBar>
            }
            onClose={() => setOpen(false)}
          >
            <AskedListView
              list={model.types}
              renderRow={(type) => {
                // An empty string where the traveller has no document of this type; the `&&` below
                // then leaves the place blank instead of formatting it.
                const number = numberFor(credentials, type.TypeCode)
                return (
                  <CheckItem
                    position="right"
                    checked={model.ticked === type.TypeCode}
                    onChange={() => model.tick(type)}
                  >
                    <div className={styles.type}>
                      <span>{type.Name}</span>
                      <span className={styles.number}>{number && getCertificateDisplay(type.TypeCode, number)}</span>
                    </div>
                  </CheckItem>
                )
              }}
            />
          </FloatLayout>
        )}
      </>
    )
  },
)
