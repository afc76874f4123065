/*
 * Draws the search screen, which switches between suggestions and results. Text from the field
 * goes to a single ProductSearch, and the state of its productList decides what content() shows.
 * Hot words bypass that search and lead straight to the list page. Tapping a result or a history
 * entry goes through goDetail, which sees to the history before it opens the product. Suggestions
 * works on the same object, so a deletion there is drawn at once.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tips } from '~/components/kit/display/Tips'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { Highlighter } from '~/components/kit/text/Highlighter'
import { showModal } from '~/platform/dialog'
import { navigateTo } from '~/platform/navigation'
import { listPage } from '~/services/tours/sales'
import { ProductSearch } from './ProductSearch'
import styles from './SearchScreen.module.css'

const hotWords = ['北京', '上海', '广州', '深圳', '香港', '首尔', '澳门', '东京', '新加坡', '台北', '曼谷']

const Suggestions = observer(({ search }: { search: ProductSearch }) => {
  // Nothing is deleted unless the dialog's answer is truthy. The empty list goes through
  // setHistory, so the stored and the shown history are emptied together, and the history card
  // goes away because its length is then 0.
  async function deleteAll(): Promise<void> {
    if (await showModal({ title: '删除所有', content: '你确定删除所有历史记录？' })) search.setHistory([])
  }
  return (
    <>
      <Card title="热门搜索">
        <Chips>
          {hotWords.map((key) => (
            <Chip key={key} onClick={() => navigateTo({ url: listPage({ key }) })}>
              {key}
            </Chip>
          ))}
        </Chips>
      </Card>
      {search.history.length > 0 && (
        <Card
          rows
          title="搜索历史"
          rightContent={
            <IconButton className={styles.remove} icon="delete" size={18} label="删除所有" onClick={deleteAll} />
          }
        >
          {search.history.map((entry) => (
            <div key={entry.ID} className={styles.entry}>
              <button type="button" className={styles.row} onClick={() => search.goDetail(entry)}>
                <span>{entry.Name}</span>
              </button>
              <IconButton
                className={styles.remove}
                icon="close"
                size={14}
                label={`删除${entry.Name}`}
                onClick={() => search.delHistory(entry)}
              />
            </div>
          ))}
        </Card>
      )}
    </>
  )
})

export default observer(({ hint, onBack }: { hint: string; onBack: () => void }) => {
  // The initializer function creates the search once for each mounting. Calling the constructor
  // directly here would read the history from storage again on every render.
  const [search] = useState(() => new ProductSearch())
  const { rows, state, message } = search.productList

  function content() {
    // Suggestions appear after a failure, under the red tip, and whenever there are no rows and
    // nothing is loading, which includes an answer that found nothing. During loading, rows that
    // are still present stay in sight; the skeleton is drawn just when there are none.
    if (state === 'failed' || (rows.length === 0 && state !== 'loading')) return <Suggestions search={search} />
    return (
      <Card rows>
        {rows.length === 0 && <Skeleton rows={3} avatar={false} action={false} lines={1} />}
        {rows.map((row) => (
          <button key={row.ID} type="button" className={styles.row} onClick={() => search.goDetail(row)}>
            <Iconfont icon="search" color="var(--text-3)" />
            <span>
              <Highlighter searchWords={search.keyWords} textToHighlight={row.Name} />
            </span>
          </button>
        ))}
      </Card>
    )
  }

  return (
    <PopupPage
      title="搜索"
      onBack={onBack}
      head={
        <div className={styles.field}>
          <SearchItem autoFocus placeholder={hint} onInput={search.onSearch} onConfirm={search.onSearch} />
        </div>
      }
    >
      <Cards>
        {state === 'failed' && <Tips tone="red" text={message} />}
        {content()}
      </Cards>
    </PopupPage>
  )
})
