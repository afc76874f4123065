/*
 * Draws the car part of an order: a card for each ride, one for its driver where the name is
 * known, and at the end one card for all passengers. The rides come from carInfo and the people
 * from orderInfo. The number of people is therefore that of the whole order and the same on each
 * ride.
 */
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Opener } from '~/components/kit/popups/Opener'
import { makePhoneCall } from '~/platform/phoneCall'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { formatTime, getDateDiff } from '~/services/core/values/dates'
import { toFixed } from '~/services/core/values/money'
import { joined } from '~/services/core/values/wording'
import type { Rental } from '~/services/methods/orderSections'
import styles from './sections.module.css'

/**
 * Builds the line under a ride from brand, distance and duration. With no ActualDistance and an
 * EstimateDistance of 12340 the distance reads 预计全程12.34公里.
 */
function wayOf({ BrandName, ActualDistance, EstimateDistance, PickUpDate, ReturnDate }: Rental): string {
  // An actual distance of 0 counts as not known, so the estimate takes its place. The next line
  // makes the same test, which keeps the word 预计 in step with the number chosen here. If both are
  // missing, dashes stand in for the number.
  const metres = ActualDistance || EstimateDistance
  const way = `${ActualDistance ? '' : '预计'}全程${metres ? toFixed(metres / 1000, 2) : ' -- '}公里`
  // A ride without a ReturnDate has no duration yet, so 耗时 is left out together with the number.
  return joined(' ', BrandName, way, ReturnDate && `耗时${getDateDiff(PickUpDate, ReturnDate)}`)
}

/** The rides of the order, who drove, and who was driven. */
export const CarBlock = observer(({ store: { carInfo, orderInfo } }: { store: OrderDetailStore }) => {
  // Without rides the passenger card must not appear either, hence the early end. The order is
  // needed for the passengers read below.
  if (carInfo.length === 0 || !orderInfo) return null
  // DriverDetail is split from the ride because it fills a card of its own, and only once it has a
  // DriverName. The number can be tapped to call only where there is one.
  return (
    <>
      {carInfo.map(({ DriverDetail: driver, ...ride }, place) => (
        <Fragment key={place}>
          <Card title="用车信息" rows>
            <ul className={styles.ride}>
              <li>
                <Iconfont icon="clock-pickup" /> {formatTime(ride.PickUpDate, 'YYYY年MM月DD日 HH:mm')}
              </li>
              <li>
                <span className={styles.start} /> <strong>{ride.PickUpLocation}</strong>
              </li>
              <li>
                <span className={styles.goal} /> <strong>{ride.ReturnLocation}</strong>
              </li>
              <li>
                <Iconfont icon="person" /> {orderInfo.Passenger.length}人
              </li>
            </ul>
            <div className={styles.part}>
              <Facts facts={[['费用明细：', wayOf(ride)]]} />
            </div>
          </Card>
          {driver?.DriverName && (
            <Card title="司机信息">
              <Facts
                facts={[
                  ['姓名', driver.DriverName],
                  [
                    '联系号码',
                    driver.DriverContactMobile && (
                      <Opener className={styles.phone} onOpen={() => makePhoneCall(driver.DriverContactMobile)}>
                        {driver.DriverContactMobile}
                      </Opener>
                    ),
                  ],
                  ['评分', driver.GradeScore],
                  ['车型', driver.Spec],
                  ['车牌号码', driver.LicensePlate],
                ]}
              />
            </Card>
          )}
        </Fragment>
      ))}
      <Card title="用车人信息" rows>
        {orderInfo.Passenger.map(({ ID, PassengerName, ContactMobile }) => (
          <div key={ID} className={styles.part}>
            <Facts
              facts={[
                ['姓名', PassengerName],
                ['联系号码', ContactMobile],
              ]}
            />
          </div>
        ))}
      </Card>
    </>
  )
})
