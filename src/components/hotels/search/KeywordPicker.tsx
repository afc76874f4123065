/*
 * Draws the keyword screen of a hotel search. While nothing is typed it offers the history and the
 * hot keywords as chips; typed text replaces them with the rows found for it. One store per mount
 * holds the text, the lists and the requests, and the observers redraw as it changes. A tapped
 * chip, a tapped row and the enter key all end in `choose`, which closes the screen, records the
 * choice and hands it to the owner.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { PickerRow } from '~/components/kit/pickers/PickerRow'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { settings } from '~/platform/settings'
import { joined } from '~/services/core/values/wording'
import type { KeywordChoice, KeywordCity } from '~/services/hotels/search/keywords'
import { typeName } from '~/services/places/typeName'
import { getKeywordName, HotelKeywordStore, type HotGroup, type HotKind } from './HotelKeywordStore'
import styles from './KeywordPicker.module.css'

type Choose = (choice: KeywordChoice) => void

/**
 * File names without their ending; `HotCard` adds the image domain and `.png`. The `Record` type
 * makes a new kind without a picture a compile error.
 */
const pictures: Record<HotKind, string> = {
  HotKeywords: 'type_hot',
  HotelNames: 'type_hotels',
  Businesses: 'type_localtion',
  Areas: 'type_area',
  Brands: 'type_brand',
  Groups: 'type_group',
}

/**
 * Icons by the type of a found row. The keys are plain strings, so a missing type still compiles;
 * its row, such as the typed word's own `Keyword`, gets the search icon.
 */
const glyphs: Record<string, IconSource> = {
  District: 'keyword-city',
  Airport: 'keyword-airport',
  Location: 'keyword-landmark',
  Region: 'keyword-district',
  Brand: 'keyword-brand',
  Hotel: 'keyword-hotel',
}

/**
 * Chips that a hot group shows while folded: a group of 8 has no button, one of 9 shows 8 and a
 * button for the rest.
 */
const FOLDED = 8

interface ChoiceCardProps {
  title: ReactNode
  action: ReactNode
  choices: readonly KeywordChoice[]
  /**
   * The caller decides how a choice reads: the history puts the city before the keyword, a hot
   * group shows the name alone.
   */
  textOf: (choice: KeywordChoice) => string
  onChoose: Choose
}

const ChoiceCard = ({ title, action, choices, textOf, onChoose }: ChoiceCardProps) => (
  <Card className={styles.card} title={title} rightContent={action} showLine={false} showBorder={false}>
    <Chips>
      {choices.map((choice, index) => (
        <Chip key={index} onClick={() => onChoose(choice)}>
          {textOf(choice)}
        </Chip>
      ))}
    </Chips>
  </Card>
)

function HotCard({ group: { kind, choices }, onChoose }: { group: HotGroup; onChoose: Choose }) {
  // Each card folds on its own. Folding cuts only what is drawn; the group in the store stays
  // whole.
  const [isExpand, setExpand] = useState(false)
  return (
    <ChoiceCard
      title={
        <span className={styles.title}>
          <img src={`${settings.imageDomain}${pictures[kind]}.png`} alt="" />
          {typeName[kind]}
        </span>
      }
      action={
        choices.length > FOLDED && (
          <Button kind="link" onClick={() => setExpand(!isExpand)}>
            {isExpand ? '收起' : '展开'}
            <Iconfont icon={isExpand ? 'fold-up' : 'fold-down'} />
          </Button>
        )
      }
      choices={isExpand ? choices : choices.slice(0, FOLDED)}
      textOf={getKeywordName}
      onChoose={onChoose}
    />
  )
}

const KeywordsSearchResult = observer(({ store, onChoose }: { store: HotelKeywordStore; onChoose: Choose }) => (
  <AskedListView
    list={store.searchResult}
    skeleton={<Skeleton rows={8} avatar={false} action={false} lines={1} />}
    renderRow={(row) => (
      <PickerRow
        icon={glyphs[row.type ?? ''] ?? 'search'}
        text={row.row1 ?? ''}
        note={row.row2}
        kind={typeName[row.type ?? '']}
        word={store.condition}
        isChosen={false}
        onChoose={() => onChoose(store.choiceOf(row))}
      />
    )}
  />
))

interface KeywordPickerProps {
  /** Where the search looks now. */
  city?: KeywordCity
  /** Called after the picker has asked its owner to close it. */
  onChange: Choose
  onBack: () => void
}

export default observer(({ city, onChange, onBack }: KeywordPickerProps) => {
  // The initialiser runs on the first render only, so a later change of `city` does not reach the
  // store; another city needs a new mount.
  const [store] = useState(() => new HotelKeywordStore(city))
  // `void` drops the promise, since an effect may return nothing but a cleanup function.
  useEffect(() => void store.searchLog(), [store])
  // The store replaces the history as a whole and never edits it in place, so reading the
  // reference here is enough to redraw after saving or clearing.
  const { hot, historyList } = store

  function choose(choice: KeywordChoice | undefined): void {
    // `confirm` gives undefined when nothing is typed or the text has changed during the wait; the
    // picker then stays open.
    if (!choice) return
    onBack()
    store.saveHistory(choice)
    onChange(choice)
  }

  // `store.type` and `store.clearHistory` are passed bare below, which relies on the store's
  // `autoBind`. The condition is trimmed, so typing only spaces keeps the history in view.
  return (
    <PopupPage
      title="关键字"
      onBack={onBack}
      className={store.condition ? styles.found : undefined}
      head={
        <div className={styles.head}>
          <SearchItem
            placeholder="拼音全称/英文全称/中文名/三字码"
            onInput={store.type}
            onConfirm={async () => choose(await store.confirm())}
          />
        </div>
      }
    >
      {store.condition ? (
        <KeywordsSearchResult store={store} onChoose={choose} />
      ) : (
        <Cards>
          {historyList.length > 0 && (
            <ChoiceCard
              title="历史记录"
              action={
                <Button kind="link" onClick={store.clearHistory}>
                  清空
                  <Iconfont icon="delete" />
                </Button>
              }
              choices={historyList}
              textOf={({ city, keyWords }) => joined('·', city?.cityName, keyWords)}
              onChoose={choose}
            />
          )}
          {hot.state === 'loading' && <Loading />}
          {hot.state === 'failed' && <FailedState text={hot.message} onRetry={hot.retry} />}
          {hot.rows.map((group) => (
            <HotCard key={group.kind} group={group} onChoose={choose} />
          ))}
        </Cards>
      )}
    </PopupPage>
  )
})
