import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { navigateBack } from '~/platform/navigation'
import type { PagedList } from '~/services/core/async/PagedList'
import type { FareOffer } from '~/services/flights/fareOffers'
import { flightTexts } from '~/services/texts/flightTexts'
import styles from './CabinList.module.css'

interface CabinListProps {
  fares: PagedList<FareOffer>
  /** The offers that are shown. */
  shown: readonly FareOffer[]
  isLoading: boolean
  renderRow: (offer: FareOffer) => ReactNode
  onRetry: () => void
  /** The text of the button that shows the other offers. */
  moreText?: string
  onMore: () => void
  /** Drawn above the fares, such as tabs. */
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
            <NoData text="该航班暂无可订舱位">
              <Button kind="row-second" onClick={() => navigateBack()}>
                {flightTexts.flights_reFlight}
              </Button>
            </NoData>
          }
        />
      </section>
      {moreText && (
        <Button kind="link" className={styles.more} onClick={onMore}>
          {moreText}
          <Iconfont icon="fold-down" />
        </Button>
      )}
    </>
  ),
)
