/*
 * Draws a list that grows while the user scrolls: reaching the lower end asks the model for 15
 * more rows, up to 500.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Page } from '~/components/kit/chrome/Page'
import { StatusBar } from '~/components/kit/chrome/StatusBar'
import { ListView } from '~/components/kit/lists/ListView'
import styles from './list.module.css'
import { OrderList } from './OrderList'

const renderRow = (number: number) => <p className={styles.row}>当前是第{number}个元素，是第1屏的数据</p>

export default observer(function OrderListPage() {
  // Made once and kept; a new list at each drawing would fall back to 15 rows.
  const [list] = useState(() => new OrderList())
  return (
    <Page>
      <StatusBar />
      <ListView cards grows data={list.numbers} renderRow={renderRow} onScrollToLower={list.showMore} />
    </Page>
  )
})
