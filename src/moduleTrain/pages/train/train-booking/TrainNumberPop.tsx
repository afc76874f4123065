import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { NoData } from '~/components/kit/lists/NoData'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { TrainVoyage } from '~/components/trains/TrainVoyage'
import { formatTime } from '~/services/core/values/dates'
import type { TrainLeftTicket } from '~/services/methods/trains'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { AlternateTrains, getSeatClassFromTrain, getTrainKey, hasTickets, ticketsLeft } from './AlternateTrains'
import styles from './Grabbing.module.css'

function Train({ train, showPrices }: { train: TrainLeftTicket; showPrices: boolean }) {
  const isOnSale = train.canBook === '1'
  const saleStart = formatTime(train.preSaleDateTime, 'MM月DD日 HH:mm')
  return (
    <>
      <TrainVoyage rowData={train} />
      {(showPrices || hasTickets(train)) && (
        <p className={styles.seats}>
          {train.trainSeatDetails?.map((seat) => (
            <span key={seat.SeatName}>
              {seat.SeatName}:
              <span className={isOnSale && ticketsLeft(seat) > 0 ? styles.left : styles.gone}>
                {isOnSale ? getSeatClassFromTrain(seat) : '预约'}
              </span>
              {showPrices && seat.Price > 0 && ` ¥${seat.Price}`}
            </span>
          ))}
        </p>
      )}
      {isOnSale && !hasTickets(train) && <p className={styles.gone}>暂无余票，可候补抢票</p>}
      {!isOnSale && saleStart && <p className={styles.later}>{saleStart} 起售，可预约抢票，开售自动抢，快人一步</p>}
    </>
  )
}

interface TrainNumberPopProps {
  booking: ChosenTrain
  onConfirm: (trains: TrainLeftTicket[]) => void
  onBack: () => void
}

/** Chooses other trains that the order may take in place of the booked one. */
export default observer(function TrainNumberPop({ booking, onConfirm, onBack }: TrainNumberPopProps) {
  const [model] = useState(() => new AlternateTrains(booking))
  const [showPrices, setShowPrices] = useState(false)
  useEffect(() => void model.searchTrain(), [model])
  const { trains, booked } = model
  const block = (title: string | undefined, rows: readonly TrainLeftTicket[]) =>
    rows.length > 0 && (
      <Card title={title} rows>
        {rows.map((train) => (
          <CheckItem
            key={getTrainKey(train)}
            transparent
            position="right"
            checked={train === booked || model.isChosen(train)}
            isEditing={train !== booked}
            onChange={() => model.toggle(train)}
          >
            <Train {...{ train, showPrices }} />
          </CheckItem>
        ))}
      </Card>
    )
  return (
    <PopupPage
      title="选择车次(建议多选)"
      rightContent={
        <CheckBox
          className={styles.switch}
          label="显示票价"
          checked={showPrices}
          onChange={() => setShowPrices(!showPrices)}
        />
      }
      footer={
        <BottomBar>
          <Button onClick={() => onConfirm(model.chosen)}>确定</Button>
        </BottomBar>
      }
      onBack={onBack}
    >
      {trains.state === 'loading' && <Loading page />}
      {trains.state === 'failed' && <FailedState text={trains.message} onRetry={trains.retry} />}
      {trains.state === 'ready' && trains.rows.length === 0 && <NoData text="暂无其它车次" />}
      <Cards>
        {block(undefined, booked ? [booked] : [])}
        {block('推荐车次', model.getRecommendedTrains)}
        {block('其它车次', model.getOtherTrains)}
      </Cards>
    </PopupPage>
  )
})
