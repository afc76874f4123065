/*
 * Draws the question why a ride was cancelled, with a list of fixed reasons above a bottom bar.
 * Beyond drawing, it only reports the page to QlpTrack.
 */
import { useEffect } from 'react'
import styles from '~/components/cars/older/older.module.css'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tick } from '~/components/kit/forms/Tick'
import { QlpTrack } from '~/services/core/logs/QlpTrack'

/**
 * Each text is also the React key of its row, so no two may be equal. The row at place 0 is drawn
 * ticked, so reordering moves the tick.
 */
const reasons = ['不需要用车了', '司机无法来接我', '等待时间过长', '其他']

/** A layout: no reason can be chosen or sent. */
export default function DelReason() {
  // The empty dependency list keeps later renders from reporting again.
  useEffect(() => QlpTrack('取消原因'), [])
  return (
    <Page>
      <Navbar>取消原因</Navbar>
      <Cards>
        <Card rows>
          <div className={styles.result}>
            <h2>用车已经取消，请告诉我们原因</h2>
            <p className={styles.note}>我们会努力为您提供更好的服务</p>
          </div>
          {reasons.map((reason, place) => (
            <div key={reason} className={styles.line}>
              <span className={styles.grow}>{reason}</span>
              <Tick checked={place === 0} />
            </div>
          ))}
        </Card>
      </Cards>
      <BottomBar>
        <Button>提交</Button>
      </BottomBar>
    </Page>
  )
}
