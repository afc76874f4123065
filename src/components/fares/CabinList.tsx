/*
 * Draws the fares a caller has picked out, with loading, failure and empty states left to the list
 * view. The paged list is read only for its failure, while the rows come from the caller, so both
 * must belong to the same search. Being an observer, the component redraws when the observable
 * state it reads changes.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Button } from '~/components/buttons/Button'
import { Icon } from '~/components/icons/Icon'
import { EmptyState } from '~/components/lists/EmptyState'
import { ListView } from '~/components/lists/ListView'
import { navigateBack } from '~/platform/navigation'
import type { FareOffer } from '~/services/fareOffers'
import type { PagedList } from '~/services/PagedList'
import { flightTexts } from '~/services/texts/flightTexts'
import styles from './CabinList.module.css'

interface CabinListProps {
  /**
   * Its message is passed on only in the state 'failed'; its own rows are not drawn here.
   */
  fares: PagedList<FareOffer>
  /** Those of them that are shown. */
  shown: readonly FareOffer[]
  /**
   * Given by the caller, not derived from the state of the fares.
   */
  isLoading: boolean
  renderRow: (offer: FareOffer) => ReactNode
  onRetry: () => void
  /** Says what else there is. */
  moreText?: string
  /**
   * Can be called only while moreText is set and not empty, since the button is missing otherwise.
   */
  onMore: () => void
  /** Above the fares, such as tabs. */
  children?: ReactNode
}

/** The fares of the chosen flights on one card, or why there are none. */
export const CabinList = observer(
  ({ fares, shown, isLoading, renderRow, onRetry, moreText, onMore, children }: CabinListProps) => (
    <>
      <section className={styles.fares}>
        {children}
        <ListView
          data={shown}
          renderRow={renderRow}
          isLoading={isLoading}
          failure={fares.state === 'failed' ? fares.message : undefined}
          onRetry={onRetry}
          renderEmpty={
            <EmptyState text="该航班暂无可订舱位">
              <Button kind="row-second" onClick={() => navigateBack()}>
                {flightTexts.flights_reFlight}
              </Button>
            </EmptyState>
          }
        />
      </section>
      {moreText && (
        <Button kind="link" className={styles.more} onClick={onMore}>
          {moreText}
          <Icon icon="fold-down" />
        </Button>
      )}
    </>
  ),
)
