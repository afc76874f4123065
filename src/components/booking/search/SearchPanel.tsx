import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import type { SearchBasis } from './SearchBasis'
import styles from './SearchPanel.module.css'
import { TravelNatureItem } from './TravelNatureItem'

const RequestNotesItem = lazyPart(async () => ({
  default: (await import('~/components/applications/RequestNotesItem')).RequestNotesItem,
}))

interface SearchPanelProps {
  basis: SearchBasis
  /** Names the travellers of a search that is bound to an application or an order: it has no row for them. */
  caption?: string
  submitText: string
  onSubmit: () => void
  /** The product's own rows. */
  children: ReactNode
}

/** A search form over the lower edge of its `Banner`: business or private, the rows, the application, the button. */
export const SearchPanel = observer(({ basis, caption, submitText, onSubmit, children }: SearchPanelProps) => {
  const { isFree, requestNoteMode, notes } = basis
  const submit = (
    <Button large className={styles.submit} onClick={onSubmit}>
      {submitText}
    </Button>
  )
  return (
    <Cards className={styles.form}>
      <div>
        {isFree && (
          <div className={styles.strip}>
            <TravelNatureItem store={basis.nature} onChange={basis.setPrivate} />
          </div>
        )}
        <Card className={styles.card}>
          {caption && <p className={styles.caption}>{caption}</p>}
          {children}
          {!requestNoteMode && submit}
        </Card>
      </div>
      {requestNoteMode && notes && <RequestNotesItem choice={notes} type={basis.product.type} />}
      {requestNoteMode && !notes?.chosen && submit}
    </Cards>
  )
})

/** Rows of a search form, with a hairline between them. */
export const SearchRows = ({ children }: { children: ReactNode }) => <div className={styles.rows}>{children}</div>

/** Stands in place of the form while the page still reads what it was opened for. */
export const SearchSkeleton = () => (
  <Cards className={styles.form}>
    <Card>
      <Skeleton rows={5} avatar={false} action={false} lines={1} />
    </Card>
  </Cards>
)
