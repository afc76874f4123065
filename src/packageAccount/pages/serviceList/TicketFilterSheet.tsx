/*
 * Edits the filter of a ticket store in a sheet. Each field writes straight into the store through
 * edit and no copy is held here, so closing the sheet without confirming keeps the edits but asks
 * for no new rows. Confirming is what reloads the list with them.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { OrderChoice } from '~/components/afterSales/OrderChoice'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { ServiceTicketStore } from '~/services/afterSales/serviceTickets/ServiceTicketStore'
import { businessType, latestStatus } from '~/services/codes/serviceTickets'
import styles from './serviceList.module.css'

/**
 * Null is the filter's value for no restriction, so choosing this entry lifts that part of the
 * filter.
 */
const all = { value: null, name: '全部' }

export const TicketFilterSheet = observer(({ store, onClose }: { store: ServiceTicketStore; onClose: () => void }) => {
  const [orderVisible, setOrderVisible] = useState(false)
  // edit is called without its store, so it has to be a bound method.
  const { filter, edit } = store
  // Closes first and does not wait for the reload, so the sheet does not stay open while the rows
  // are on their way.
  function confirm() {
    onClose()
    void store.reload()
  }
  // Choosing an order only fills in the filter; the chooser goes away when it calls onBack.
  return (
    <>
      <FloatLayout
        defaultPopup
        title="筛选 "
        renderFooter={<Toolbar buttonList={[{ text: '确定', primary: true, onClick: confirm }]} />}
        onClose={onClose}
      >
        <div className={styles.filter}>
          <InputItem
            label="订单号"
            suffix="选择"
            value={filter.OrderNr ?? ''}
            onChange={(OrderNr) => edit({ OrderNr })}
            onClick={() => setOrderVisible(true)}
          />
          <PickerItem
            label="是否处理"
            range={[all, ...latestStatus]}
            rangeKey="name"
            value={filter.LatestStatusID}
            onChange={({ value }) => edit({ LatestStatusID: value })}
          />
          <PickerItem
            label="服务单类型"
            range={[all, ...businessType]}
            rangeKey="name"
            value={filter.BusinessTypeID}
            onChange={({ value }) => edit({ BusinessTypeID: value })}
          />
        </div>
      </FloatLayout>
      {orderVisible && <OrderChoice onChoose={(OrderNr) => edit({ OrderNr })} onBack={() => setOrderVisible(false)} />}
    </>
  )
})
