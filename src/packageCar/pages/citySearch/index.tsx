/*
 * Draws a page for picking a city: a card with the located city above a card listing the opened
 * ones. Both show the same name from the shared samples, so the page reads no store, query or
 * position.
 */
import styles from '~/components/cars/older/older.module.css'
import { fifteenRows, sampleCity } from '~/components/cars/older/samples'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'

/** A layout with sample content. */
export default function CitySearch() {
  return (
    <Page>
      <Navbar>选择城市</Navbar>
      <Cards>
        <Card rows>
          <p className={styles.line}>
            <Iconfont icon="locate" /> {sampleCity} <span className={styles.note}>当前定位城市</span>
          </p>
        </Card>
        <Card title="已开通城市" rows>
          {fifteenRows.map((row) => (
            <p key={row} className={styles.line}>
              {sampleCity}
            </p>
          ))}
        </Card>
      </Cards>
    </Page>
  )
}
