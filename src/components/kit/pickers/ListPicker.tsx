import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { classes } from '~/components/kit/classes'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { Reply } from '~/services/core/backend/reply'
import { ChosenRows } from './ChosenRows'
import { LetterBar } from './LetterBar'
import styles from './ListPicker.module.css'
import { entriesOf } from './letters'
import { PickerRow } from './PickerRow'
import { type RowGroup, RowGroups } from './RowGroups'
import { type RowKey, RowSearch } from './RowSearch'

export interface PickerList<Row> {
  title: string
  /** All rows, or what reads them; none when only the backend's search brings rows. */
  rows?: readonly Row[] | (() => Promise<Reply<readonly Row[]>>)
  keyOf: (row: Row) => RowKey
  /** What the user reads, and what is searched. */
  textOf: (row: Row) => string
  /** A second line. */
  noteOf?: (row: Row) => string | undefined
  /** Small and grey at the end: what kind of row it is. */
  kindOf?: (row: Row) => string | undefined
  /** The content of a row, where text and note are not enough. It holds no controls. */
  renderRow?: (row: Row) => ReactNode
  /** Searches in something else than the text. */
  matches?: (row: Row, text: string) => boolean
  /** Lets the backend search instead, when the typing pauses. */
  search?: (text: string) => Promise<Reply<readonly Row[]>>
  /** While nothing is typed only these rows are listed. Where no row is, header and groups take the list's place. */
  beforeTyping?: (row: Row) => boolean
  /** False: the search box only shows its hint. */
  isEditing?: boolean
  /** The keyboard opens at once; by itself it does only where there is nothing to choose from. */
  autoFocus?: boolean
  /** The hint in the search box. */
  placeholder?: string
  /** Rows offered above the others while nothing is typed: recent ones, hot ones. */
  groups?: readonly RowGroup<Row>[]
  /** The first letter of a row: orders the rows by it and offers the letters at the side. */
  letterOf?: (row: Row) => string
  /** Above the rows while nothing is typed. */
  header?: ReactNode
  emptyText?: string
}

interface SingleChoice<Row> {
  multiple?: false
  /** The key of the chosen row, which is marked. */
  value?: RowKey | null
  /** Called after the picker has asked its owner to close it. */
  onChange: (row: Row) => void
}

interface MultipleChoice<Row> {
  multiple: true
  /** The rows chosen so far; they need not be in the list. */
  value?: readonly Row[]
  /** Rows that do not go with the ones chosen stay in their place, pale. */
  canChoose?: (row: Row, chosen: readonly Row[]) => boolean
  onChange: (rows: readonly Row[]) => void
}

type ListPickerProps<Row> = PickerList<Row> & { onClose: () => void } & (SingleChoice<Row> | MultipleChoice<Row>)

/** Chooses one row or several out of a list of any length; drawn while it is open. */
export const ListPicker = observer(<Row,>(props: ListPickerProps<Row>) => {
  const { title, rows, keyOf, textOf, placeholder, groups = [], header, emptyText, onClose } = props
  const [search] = useState(
    () =>
      new RowSearch<Row>({
        keyOf,
        matches: props.matches ?? ((row, text) => (textOf(row) ?? '').toUpperCase().includes(text.toUpperCase())),
        search: props.search,
        chosen: props.multiple ? props.value : undefined,
      }),
  )
  const given = typeof rows === 'function' ? undefined : rows
  useEffect(() => {
    if (given) search.all.set(given)
  }, [given, search])
  // The rows are read once: a page that draws itself anew passes another function.
  useEffect(() => {
    if (typeof rows === 'function') void search.all.ask(rows)
  }, [search])

  // Another typed word brings other rows: they begin at the top.
  const top = useRef<HTMLDivElement>(null)
  const { source, isSearching, text } = search
  useEffect(() => top.current?.scrollIntoView(), [text])

  const letterOf = isSearching ? undefined : props.letterOf
  const hasLetters = letterOf !== undefined
  const listed = isSearching ? undefined : props.beforeTyping
  const entries = useMemo(
    () => entriesOf(listed ? search.rows.filter(listed) : search.rows, letterOf),
    [search.rows, hasLetters, listed],
  )
  const isReplaced =
    props.beforeTyping && groups.length > 0 && entries.length === 0 && (!isSearching || source.state === 'ready')
  const letters = entries.flatMap(({ letter }) => letter ?? [])
  const [reveal, setReveal] = useState<{ index: number }>()

  function choose(row: Row): void {
    if (props.multiple) search.toggle(row)
    else {
      onClose()
      props.onChange(row)
    }
  }
  const isChosen = (row: Row) =>
    props.multiple ? search.isChosen(row) : props.value !== undefined && String(keyOf(row)) === String(props.value)

  return (
    <PopupPage
      title={title}
      onBack={onClose}
      head={
        <div className={styles.head}>
          <SearchItem
            placeholder={placeholder}
            isEditing={props.isEditing}
            // With nothing to choose from, typing is the only way on.
            autoFocus={props.autoFocus ?? (!rows && !header && groups.length === 0)}
            onInput={(typed) => {
              setReveal(undefined)
              search.type(typed)
            }}
          />
          {props.multiple && <ChosenRows rows={search.chosen} textOf={textOf} keyOf={keyOf} onRemove={search.toggle} />}
        </div>
      }
      footer={
        <>
          {letters.length > 1 && (
            <LetterBar
              letters={letters}
              onChoose={(letter) => setReveal({ index: entries.findIndex((entry) => entry.letter === letter) })}
            />
          )}
          {props.multiple && (
            <BottomBar start={`已选：${search.chosen.length}`}>
              <Button
                onClick={() => {
                  onClose()
                  props.onChange(search.chosen)
                }}
              >
                确定
              </Button>
            </BottomBar>
          )}
        </>
      }
      className={classes(styles.list, letters.length > 1 && styles.lettered)}
    >
      <div ref={top} />
      {/* Only hidden: hundreds of entries need not be drawn again when the typed text is cleared. */}
      <div hidden={isSearching && !isReplaced}>
        {header}
        <RowGroups groups={groups} {...{ textOf, keyOf, isChosen }} onChoose={choose} />
      </div>
      {source.state !== 'idle' && !isReplaced && (
        <ListView
          data={entries}
          reveal={reveal}
          renderRow={({ row, letter }) => (
            <PickerRow
              heading={letter}
              text={textOf(row)}
              note={props.noteOf?.(row)}
              kind={props.kindOf?.(row)}
              word={text}
              isChosen={isChosen(row)}
              withTick={props.multiple}
              disabled={props.multiple && !isChosen(row) && props.canChoose?.(row, search.chosen) === false}
              onChoose={() => choose(row)}
            >
              {props.renderRow?.(row)}
            </PickerRow>
          )}
          isLoading={source.state === 'loading'}
          failure={source.state === 'failed' ? source.message : undefined}
          onRetry={source.retry}
          renderEmpty={<NoData text={isSearching ? '查询不到数据' : emptyText} />}
          skeleton={<Skeleton rows={8} avatar={false} action={false} lines={1} />}
        />
      )}
    </PopupPage>
  )
})
