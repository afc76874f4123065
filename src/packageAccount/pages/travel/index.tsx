/*
 * Draws a trip application form from constants and literals. The choices work on screen, but each
 * keeps its value in its own state, so the page component cannot read what was picked and no field
 * reacts to another. Apart from drawing, the page does one thing: it reports its opening to
 * QlpTrack.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import styles from './travel.module.css'

const reasons = ['客户拜访', '参加会议', '项目实施', '自定义']
/**
 * Crosses four regions with four kinds of work into 16 names, region by region: 华北销售中心, 华北市场中心 and
 * so on, up to 西南研发中心.
 */
const costCentres = ['华北', '华东', '华南', '西南'].flatMap((region) =>
  ['销售', '市场', '交付', '研发'].map((work) => `${region}${work}中心`),
)
/**
 * Each line is also the React key of its paragraph, so the lines must differ.
 */
const policyLines = ['最高舱位限制高端经济舱', '机票价格在8折以内', '协议航空公司优先', '航司最低舱位价']

/**
 * A picker that keeps its own value. first is only the initial state: passing another one later
 * does not change what is selected.
 */
function Choice({ label, among, first = '' }: { label: string; among: string[]; first?: string }) {
  const [value, setValue] = useState(first)
  // Label and value are the same text, so the text in first has to be spelled exactly like an
  // entry of among to select it.
  const range = among.map((each) => ({ label: each, value: each }))
  return <PickerItem label={label} range={range} value={value} onChange={(entry) => setValue(entry.value)} />
}

/**
 * The children follow the name. The companion uses them for a minus icon, while the approver has
 * none, as the list of approvers is not edited here.
 */
const Person = ({ name, children }: { name: string; children?: ReactNode }) => (
  <span className={styles.person}>
    <Face />
    {name}
    {children}
  </span>
)

/** The layout of an application form, with sample values: nothing is sent or kept. */
export default function TravelIndex() {
  // The empty dependency list ties the report to mounting, so picking a value, which renders
  // again, does not report another visit.
  useEffect(() => QlpTrack('出差申请'), [])
  // The trip length of 12 days is a literal, not worked out from the two date pickers above it;
  // those get no value and no handler from this page.
  return (
    <Page>
      <Navbar>出差申请</Navbar>
      <Cards>
        <Card rows>
          <Choice label="出差原因" among={reasons} first={reasons[0]} />
          <Choice label="成本中心" among={costCentres} />
        </Card>
        <Card rows title="行程(1）">
          <Choice label="产品类型" among={['机票', '酒店']} first="机票" />
          <Choice label="单程往返" among={['单程', '往返']} />
          <InfoItem label="出发城市" value="深圳" showArrow />
          <InfoItem label="到达城市" value="深圳" showArrow />
          <DatePicker label="开始时间" />
          <DatePicker label="结束时间" />
          <InfoItem label="参考行程" value="(根据实际情况可选可不选)" showArrow />
          <p className={styles.more}>+ 新增一个行程</p>
        </Card>
        <Card rows>
          <InfoItem label="出差天数" value="12天" />
        </Card>
        <Card title="差旅政策">
          {policyLines.map((line) => (
            <p key={line} className={styles.line}>
              {line} <Iconfont icon="policy-hint" size={14} color="var(--text-3)" />
            </p>
          ))}
        </Card>
        <Card title="同行人" text="(选填，点击删除)">
          <div className={styles.people}>
            <span className={styles.add}>+</span>
            <Person name="许一帆">
              <Iconfont icon="minus-circle" size={16} color="var(--text-3)" />
            </Person>
          </div>
        </Card>
        <Card title="审批人" text="（系统后台配置，如需更改，请与管理员联系）">
          <Person name="沈亦舟" />
        </Card>
      </Cards>
      <BottomBar>
        <Button>提交</Button>
      </BottomBar>
    </Page>
  )
}
