/*
 * Draws a payment page from constants: an order card with input rows, a list of payment ways and a
 * button with the amount. The inputs, ticks and buttons get no handler, so typing or tapping
 * changes nothing that this page holds.
 */
import { useEffect } from 'react'
import styles from '~/components/cars/older/older.module.css'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Tick } from '~/components/kit/forms/Tick'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

/**
 * Kept as text because the number 28.50 would print as 28.5. The amount row and the button both
 * read it, so they agree.
 */
const sampleAmount = '28.50'

/**
 * The order counts: the entry at place 0 is the one drawn with its tick set. Names serve as React
 * keys and must differ. Each logo is appended straight to the image domain, which has to bring its
 * own separator.
 */
const ways = [
  { name: '微信支付', note: '微信安全支付', logo: 'weixin.png' },
  { name: '支付宝支付', note: '支付宝安全支付', logo: 'zhifubao.png' },
  { name: '银联支付', note: '银联安全支付', logo: 'yinlian.png' },
]

/** A layout with sample content: nothing is paid here. */
export default function PayCenter() {
  // The empty list runs this after the first render and not on later ones.
  useEffect(() => QlpTrack('支付中心'), [])
  return (
    <Page>
      <Navbar>支付中心</Navbar>
      <Cards>
        <Card title="订单信息" rightContent={<Button kind="link">支付记录</Button>} rows>
          <InputItem label="订单号" placeholder="请输入订单号，例：SAXXX" value="" />
          <InputItem label="订单信息" placeholder="手机号码/旅客姓名" value="" />
          <InputItem label="支付金额" placeholder="请输入金额" value={sampleAmount} />
        </Card>
        <Card title="选择支付方式" rows>
          {ways.map(({ name, note, logo }, place) => (
            <div key={name} className={styles.line}>
              <img src={QlpCarApi.globalData.imageDomain + logo} alt="" />
              <div className={styles.grow}>
                {name}
                <p className={styles.note}>{note}</p>
              </div>
              <Tick checked={place === 0} />
            </div>
          ))}
        </Card>
      </Cards>
      <BottomBar>
        <Button>确认支付 ￥{sampleAmount}</Button>
      </BottomBar>
    </Page>
  )
}
