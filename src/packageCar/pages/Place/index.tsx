/*
 * Draws a page for picking where a ride starts and ends: a search line with a city button and two
 * inputs, above a card of places. The content comes from the imported samples, and the component
 * keeps no state, so typed text stays in the inputs and changes nothing in the list.
 */
import styles from '~/components/cars/older/older.module.css'
import { fifteenRows, sampleCity, samplePlace } from '~/components/cars/older/samples'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { Card } from '~/components/kit/display/Card'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { navigateTo } from '~/platform/navigation'

/** A layout with sample content: only the city leads on. */
export default function Place() {
  // The inputs are uncontrolled: they have neither value nor onChange, so React does not render
  // again while the user types. Each entry of fifteenRows serves only as the key of its row and
  // must differ from the others; the name and address are the same samplePlace in every row.
  return (
    <Page>
      <Navbar>选择城市</Navbar>
      <Cards>
        <Card rows>
          <div className={styles.line}>
            <Iconfont icon="locate" color="var(--coral)" />
            <button
              type="button"
              className={styles.line}
              onClick={() => navigateTo({ url: '/packageCar/pages/citySearch/index' })}
            >
              {sampleCity} <Iconfont icon="dropdown" />
            </button>
            <span className={styles.note}>|</span>
            <div className={classes(styles.grow, styles.fields)}>
              <input placeholder="您在哪上车" />
              <input placeholder="您在哪下车" />
            </div>
            取消
          </div>
        </Card>
        <Card rows>
          {fifteenRows.map((row) => (
            <div key={row} className={styles.line}>
              <Iconfont icon="address" />
              <div className={styles.grow}>
                {samplePlace.name}
                <p className={styles.note}>{samplePlace.address}</p>
              </div>
              <Arrow />
            </div>
          ))}
        </Card>
      </Cards>
    </Page>
  )
}
