/*
 * Draws a fixed page of two application cards, an empty-list notice and, on request, a filter
 * sheet. The one piece of state is whether that sheet is open: the navbar's filter callback sets
 * it and the sheet's close callback clears it. What the sheet offers is put together once, when
 * the module loads, from the labels here and the shared filter groups. No callback is given to the
 * groups, so the component learns nothing of what is chosen in them.
 */
import { useState } from 'react'
import { ApprovalNavbar, approvalTabs } from '~/components/approvals/ApprovalNavbar'
import { FilterGroups } from '~/components/approvals/ApproveFilter'
import { defaultGroups } from '~/components/approvals/approveFilterGroups'
import styles from '~/components/approvals/RequestNotes.module.css'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'

const kinds = [
  '全部',
  '出差申请单',
  '订单月结审批',
  '现付审批单',
  '违背差旅政策审批单',
  '违背差旅政策审批单',
  '现金账户预付审批单',
]
/**
 * The first shared group gives way to this page's own list of kinds. slice(1) copies the rest, so
 * defaultGroups itself stays unchanged.
 */
const filterData = [{ name: '申请类型', list: kinds.map((label) => ({ label })) }, ...defaultGroups.slice(1)]
/**
 * Each entry pairs a route with its time. The route is also the React key of its row, so two
 * entries need different routes.
 */
const flights = [
  ['深圳-北京', '07-05 周一 08:30'],
  ['北京-上海', '07-08 周四 17:05'],
]

/** The layout of an approval centre, with sample values: it loads nothing, and its buttons do nothing. */
export default function RequestNoteListNew() {
  // FloatLayout is mounted only while this is true, so the sheet is built anew each time it opens.
  const [filterShow, setFilterShow] = useState(false)
  // The amounts in the second card are separate literals: 2400 and 100 make the 2500 given to
  // Price. No code adds them up, so a change to one has to be carried to the others by hand.
  return (
    <Page>
      <ApprovalNavbar onFilter={() => setFilterShow(true)} />
      <ButtonBar plain sticky tabs={approvalTabs} activeTab={-1} />
      <Cards>
        <Card title="出差申请单" rightContent={<Tag tone="blue">审核中</Tag>}>
          <Facts
            facts={[
              ['申 请 单:', 'RN20210702001'],
              ['出差原因: ', '客户拜访'],
              ['出差时间: ', '2021-07-05至2021-07-08'],
            ]}
          />
        </Card>
        <Card title="违背差旅政策审批单" rightContent={<Tag tone="amber">待审批</Tag>}>
          <p className={styles.product}>
            <Iconfont icon="flight" color="var(--flight)" size={18} />
            飞机产品
          </p>
          <ul className={styles.rows}>
            {flights.map(([route, time]) => (
              <li key={route}>
                <p>去程 {route}</p>
                <p>{time}</p>
              </li>
            ))}
          </ul>
          <p className={styles.reason}>违背原因: 会议时间紧急</p>
          <div className={styles.total}>
            <p>成人￥2400+基建燃油￥100</p>
            <span>
              总价: <Price value={2500} size="medium" />
            </span>
          </div>
          <div className={styles.decision}>
            <Button kind="row">去审批</Button>
          </div>
        </Card>
      </Cards>
      <NoData text="暂无任何数据" />
      {filterShow && (
        <FloatLayout
          defaultPopup
          title="筛选"
          renderFooter={
            <BottomBar>
              <Button kind="second">清空</Button>
              <Button>确认</Button>
            </BottomBar>
          }
          onClose={() => setFilterShow(false)}
        >
          <FilterGroups groups={filterData} />
        </FloatLayout>
      )}
    </Page>
  )
}
