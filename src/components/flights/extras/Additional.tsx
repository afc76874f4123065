/*
 * Shows a card for each traveller with the extras and seats on offer, above a bar with the running
 * total. One FlightServices store, made when the page opens, holds the answers and the choices;
 * the rows write into it and the observed totals follow. Its state goes from loading to seats to
 * loaded, or to failed: the cards appear as soon as the extras are known, while the seats still
 * show their own loading sign. The booking learns nothing until the confirm button passes the
 * store to onConfirm.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Accordion } from '~/components/kit/display/Accordion'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tips } from '~/components/kit/display/Tips'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { NoData } from '~/components/kit/lists/NoData'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { ExtrasFlight, ExtrasTraveller } from '~/components/travellers/extras'
import styles from './Additional.module.css'
import { FlightServices, type ServicePassenger } from './FlightServices'
import { SeatRows } from './SeatRows'
import { ServiceRow } from './ServiceRow'

interface AdditionalProps {
  /**
   * The last flight supplies AgencyCode, FQKey and PCC for both questions to the airline, so the
   * order matters.
   */
  flights: readonly ExtrasFlight[]
  /**
   * A traveller's place in this list becomes the PassengerIndex, by which seats are kept and
   * confirmed extras are handed back.
   */
  travellers: readonly ExtrasTraveller[]
  /** What was confirmed before. It stays as it is until the user confirms again. */
  earlier?: FlightServices
  onBack: () => void
  onConfirm: (services: FlightServices) => void
}

/** Paid extras and seats for each traveller of a flight booking. */
export default observer(function Additional({ flights, travellers, earlier, onBack, onConfirm }: AdditionalProps) {
  // The initializer runs once per mount, so a new render keeps the choices. Choosing replaces the
  // set and the map instead of altering them, which is why the earlier store keeps its own.
  const [services] = useState(() => new FlightServices(earlier))
  // Serves the first request and both retries. After a failure it asks for everything again; when
  // only the seat map is lacking it asks for that alone, and the chosen extras stay.
  const load = () => void services.load(flights, travellers)
  useEffect(load, [])

  return (
    <PopupPage
      title="附加服务"
      onBack={onBack}
      footer={
        <BottomBar
          start={
            <span>
              合计：
              <Price value={services.amount} />
            </span>
          }
        >
          <Button disabled={!services.isOffered} onClick={() => onConfirm(services)}>
            确定
          </Button>
        </BottomBar>
      }
    >
      <div className={styles.intro}>
        <h2>已选旅客({travellers.length}成人)</h2>
        <p>您可以分别为每位旅客选择贴心附加服务</p>
      </div>
      {services.state === 'loading' && <Loading />}
      {services.state === 'failed' && <FailedState onRetry={load} />}
      {services.isOffered && (
        <Cards>
          {services.servicePassengers.map((passenger) => (
            <Card key={passenger.PassengerIndex} rows>
              <Accordion accordion showArrow renderHeader={<PassengerHead {...{ services, passenger }} />}>
                {passenger.ServiceList.map((group) => (
                  <ServiceRow key={group.name} services={services} group={group} />
                ))}
                {services.legs.length > 0 && <SeatRows services={services} passenger={passenger} />}
                {services.state === 'seats' && <Loading />}
                {services.state === 'loaded' && !services.hasSeatMap && (
                  <Tips text="座位图暂时无法获取" onRetry={load} />
                )}
                {services.hasSeatMap && passenger.ServiceList.length + services.legs.length === 0 && (
                  <NoData line text="该航班暂无可选的附加服务" />
                )}
              </Accordion>
            </Card>
          ))}
        </Cards>
      )}
    </PopupPage>
  )
})

/**
 * The amount counts this traveller's extras without seats: with extras of 260 and 300 and a seat
 * of 60.1 it shows 560, while the bar below shows 620.1.
 */
const PassengerHead = observer(({ services, passenger }: { services: FlightServices; passenger: ServicePassenger }) => (
  <div className={styles.passenger}>
    <b>{passenger.name}</b>
    <span className={styles.age}>{passenger.PassengerType === 'ADT' ? '成人' : '儿童'}</span>
    {passenger.ServiceList.length > 0 && <span className={styles.amount}>¥ {services.amountOf(passenger)}</span>}
  </div>
))
