/*
 * Holds the four sheets that sort and narrow the hotel list, and picks one by its kind. Each reads
 * its options and ticks from the shared List and writes the choice back there, which is what
 * starts a new search. Options are frozen at the first ones found, while ticks are still asked
 * from the store. The price slider is the exception to immediate choices: it waits for a pause
 * before it searches.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { SiftSheet } from '~/components/hotels/SiftSheet'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { SideTabs } from '~/components/kit/filters/SideTabs'
import { AtCheckbox } from '~/components/kit/forms/AtCheckbox'
import { AtRadio } from '~/components/kit/forms/AtRadio'
import { RangeSlider } from '~/components/kit/forms/RangeSlider'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { HotelFilter } from '~/services/hotels/search/filterOptions'
import styles from './FilterSheets.module.css'
import type { List } from './List'
import { type OrderType, sorts } from './listRequest'

interface SheetProps {
  store: List
  onClose: () => void
}

/** A choice counts at once and closes its sheet. */
const choosing =
  ({ store, onClose }: SheetProps) =>
  (option: HotelFilter) => {
    // In the price sheet this call also drops the slider's waiting search, so a tapped range is
    // not overwritten by it half a second later.
    onClose()
    store.toggleChecked(option)
  }

/** Shown in place of filters that have not come, or that the city does not have. */
const NoFilters = observer(({ store }: { store: List }) => {
  // A state other than failed or loading means that the search has answered, so missing options
  // are then really missing.
  const { state, message, retry } = store.search
  if (state === 'failed') return <FailedState text={message} onRetry={retry} />
  return state === 'loading' ? <Loading /> : <NoData />
})

/**
 * What a sheet offers first stays while it is open. The search may still be running, and its next answer would put
 * another option under the user's finger.
 */
function useFirst<T>(found: readonly T[]): readonly T[] {
  // Successive lists [], [x], [y, x] give [], [x], [x]: an empty list is not kept, the first
  // filled one is.
  const [first, setFirst] = useState(found)
  if (first.length > 0 || found.length === 0) return first
  // Setting state while rendering is allowed here because the check above lets it happen once at
  // most; afterwards first is filled and returns early.
  setFirst(found)
  return found
}

const OptionChips = observer(({ group, ...sheet }: SheetProps & { group: HotelFilter['group'] }) => {
  // Only the options are frozen. Whether one is ticked is asked from the store at each drawing.
  const options = useFirst(sheet.store.optionsOf(group))
  if (options.length === 0) return <NoFilters store={sheet.store} />
  return (
    <Chips className={styles.options}>
      {options.map((option) => (
        <Chip key={option.label} isChosen={sheet.store.isChecked(option)} onClick={() => choosing(sheet)(option)}>
          {option.label}
        </Chip>
      ))}
    </Chips>
  )
})

/**
 * The order types are the keys of sorts, which Object.entries widens to plain strings, hence the
 * cast.
 */
const SortSheet = ({ store, onClose }: SheetProps) => (
  <FloatLayout defaultPopup title="排序" onClose={onClose}>
    <AtRadio
      options={Object.entries(sorts).map(([value, { label }]) => ({ label, value: value as OrderType }))}
      value={store.orderType}
      onClick={(orderType) => {
        onClose()
        store.sort(orderType)
      }}
    />
  </FloatLayout>
)

const LocationSheet = observer((sheet: SheetProps) => {
  const { locationTypes, isChecked, resetCondition } = sheet.store
  const isSorted = locationTypes.state === 'ready'
  // Until the kinds of places are ready an empty list is passed, since useFirst would otherwise
  // hold on to locations that are not yet sorted under their kinds.
  const locations = useFirst(isSorted ? sheet.store.locations : [])
  const [tab, setTab] = useState(0)
  const source = locations[tab]?.source ?? []
  // The loading of the kinds is checked first, because NoFilters knows only the state of the hotel
  // search and could report no data too early.
  function content() {
    if (locationTypes.state === 'loading') return <Loading />
    if (locations.length === 0) return <NoFilters store={sheet.store} />
    return (
      <SideTabs tabs={locations.map(({ key }) => key)} tab={tab} onTab={setTab}>
        <AtCheckbox
          options={source.map((option, value) => ({ label: option.label, value, checked: isChecked(option), option }))}
          onChange={({ option }) => choosing(sheet)(option)}
        />
      </SideTabs>
    )
  }
  return (
    <SiftSheet title="区域位置" hasTabs onReset={() => resetCondition('Businesses')} onClose={sheet.onClose}>
      {content()}
    </SiftSheet>
  )
})

const PriceStarSheet = observer((sheet: SheetProps) => {
  const { store, onClose } = sheet
  const { maxPrice = 0 } = store.condition
  // The slider searches when it has come to rest, even if the sheet has closed meanwhile.
  const [moved, setMoved] = useState<[number, number]>()
  // Kept in a ref so that a new drawing neither loses the waiting search nor is caused by it.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // The dragged range goes first, as the store still has the old one until the pause is over.
  const range = moved ?? store.priceRange
  // Each call cancels the search that waits, so moves at 0, 200 and 400 ms lead to one search at
  // 900 ms. Called without a range, it forgets the slider's position and starts nothing.
  function move(to?: [number, number]): void {
    setMoved(to)
    clearTimeout(timer.current)
    if (to) timer.current = setTimeout(() => store.setPriceRange(to), 500)
  }
  // With a maximum of 1200, the range 300 to 1200 reads as 1200 and above, 300 to 800 as it is.
  // Without a range, both the slider and the price chips are left out.
  return (
    <SiftSheet
      title="价格/星级/协议"
      doneText="确定"
      onReset={() => {
        // Must cancel the waiting search, or it would set the price again after the reset.
        move()
        store.resetCondition('Price', 'Stars')
      }}
      onClose={onClose}
    >
      {range && (
        <>
          <h3 className={styles.heading}>
            价格{' '}
            <span>
              ￥{range[0]}~{range[1] >= maxPrice ? `${maxPrice}以上` : range[1]}
            </span>
          </h3>
          <RangeSlider label="价格" value={range} max={maxPrice} step={10} onChange={move} />
          <OptionChips
            group="Price"
            store={store}
            onClose={() => {
              move()
              onClose()
            }}
          />
        </>
      )}
      <h3 className={styles.heading}>星级</h3>
      <OptionChips group="Stars" {...sheet} />
    </SiftSheet>
  )
})

const BrandSheet = (sheet: SheetProps) => (
  <SiftSheet title="筛选" hasTabs onReset={() => sheet.store.resetCondition('Brands')} onClose={sheet.onClose}>
    <SideTabs tabs={['酒店品牌']} tab={0}>
      <OptionChips group="Brands" {...sheet} />
    </SideTabs>
  </SiftSheet>
)

const sheets = { sort: SortSheet, location: LocationSheet, priceStar: PriceStarSheet, brand: BrandSheet }
export type FilterKind = keyof typeof sheets

/**
 * Each kind is a component of its own, so changing the kind mounts a new sheet with fresh options
 * and slider state.
 */
export default function FilterSheets({ kind, ...sheet }: SheetProps & { kind: FilterKind }) {
  const Sheet = sheets[kind]
  return <Sheet {...sheet} />
}
