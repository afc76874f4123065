/*
 * Shows the form that comes before an estimate: notices about a ride in progress, the two ends,
 * the application, and the button that asks for prices. It reads the page and its store while
 * rendering and redraws when they change; taps open a popup, repeat a failed load or change the
 * filter.
 */
import { observer } from 'mobx-react-lite'
import { MapPanel } from '~/components/cars/map/MapScreen'
import { Button } from '~/components/kit/buttons/Button'
import { ToggleSwitch } from '~/components/kit/buttons/ToggleSwitch'
import { classes } from '~/components/kit/classes'
import { Tips } from '~/components/kit/display/Tips'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { joined } from '~/services/core/values/wording'
import type { CarIndex } from './CarIndex'
import { CarPolicyBanner, ChoiceRow } from './panelParts'
import styles from './RidePanel.module.css'

/** It has its place from the start, also where there is no application: the rows above must not move under a thumb. */
const ApplicationRow = observer(function ApplicationRow({ page }: { page: CarIndex }) {
  const { value: offered, state, load } = page.requestNoteList
  const { requestNote } = page.store.filter
  // An empty list counts like one that has not arrived: there is nothing to open.
  const canChoose = Boolean(offered?.length)
  function text(): string {
    // Comes first, so a chosen application stays visible even while the list is loading or has
    // failed.
    if (requestNote) return joined('：', '已选择出差申请单', requestNote.pnr)
    if (state === 'failed') return '出差申请单加载失败，点击重试'
    if (canChoose) return '请选择出差申请单'
    // Only a finished load may say that there are none; before that an empty row reads as loading.
    return state === 'ready' ? '暂无可用的出差申请单' : '出差申请单加载中…'
  }
  // The row has two uses: it opens the list when there are entries, and otherwise loads again
  // after a failure. In other states it is disabled, even with an application already chosen.
  return (
    <button
      type="button"
      className={classes(styles.row, styles.application)}
      disabled={!canChoose && state !== 'failed'}
      onClick={() => (canChoose ? page.show('application') : load())}
    >
      <Iconfont icon="product-applications" size={16} />
      <span className={styles.words}>{text()}</span>
      {canChoose && <Arrow />}
    </button>
  )
})

const Start = observer(function Start({ page }: { page: CarIndex }) {
  const { filter, isLocating } = page.store
  // Tests the address and not just the point, because setLocation stores a departure even when the
  // backend has named no address for it.
  if (!filter.departure?.address) return <>{isLocating || page.isOpening ? '定位中...' : '请选择上车点'}</>
  return (
    <>
      在<b>{filter.departure.address}</b>上车
    </>
  )
})

/** The form of a ride: from where to where, for whom and at whose cost. */
export const RidePanel = observer(function RidePanel({ page }: { page: CarIndex }) {
  // The two methods can be taken off the store because it binds them to itself.
  const { filter, progressData, progress, progressIngOrder, change } = page.store
  // Undefined when there are no rides. A failed load also leaves progressData empty when no value
  // is held, so the state is checked separately below to offer a retry.
  const [ride] = progressData
  // The airport switch sets isTrainTicket, which lets offers over the limit be ticked although the
  // company is billed. The price button needs an arrival and a page that has finished opening; the
  // departure is not checked here.
  return (
    <MapPanel className={styles.panel}>
      {ride && (
        <Tips icon="car" tone="amber" onClick={page.openRideInProgress}>
          您有<b>1</b>个正在进行的行程{ride.UserPhone && `(乘车人：${ride.UserPhone})`}
        </Tips>
      )}
      {!ride && progress.state === 'failed' && (
        <Tips icon="refresh" tone="amber" text="进行中的行程加载失败，点击重试" onClick={progressIngOrder} />
      )}
      <CarPolicyBanner page={page} />
      <div className={styles.card}>
        {page.isAirport && (
          <div className={classes(styles.row, styles.airport)}>
            <span className={styles.words}>起终点: 机场或火车站的不限制差标</span>
            <ToggleSwitch
              label="机场或火车站的不限制差标"
              checked={filter.isTrainTicket}
              onChange={() => change({ isTrainTicket: !filter.isTrainTicket })}
            />
          </div>
        )}
        <button
          type="button"
          className={classes(styles.row, styles.start)}
          onClick={() => page.chooseAddress('departure')}
        >
          <span className={styles.words}>
            <Start page={page} />
            <small>附近上车点</small>
          </span>
          <Arrow />
        </button>
        <button type="button" className={classes(styles.row, styles.end)} onClick={() => page.chooseAddress('arrival')}>
          <span className={styles.words}>{filter.arrival?.address || '选择目的地'}</span>
        </button>
        <ApplicationRow page={page} />
      </div>
      <ChoiceRow page={page} />
      {filter.arrival && !page.isOpening && <Button onClick={page.goHiCar}>查看车型和价格</Button>}
    </MapPanel>
  )
})
