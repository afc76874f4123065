import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import type { Ride } from '~/services/methods/cars'
import styles from './rideParts.module.css'

// The pieces from which the panels of all ride pages are made.

const { imageDomain } = QlpCarApi.globalData

export const SafetyTip = ({ isInCar }: { isInCar: boolean }) => (
  <p className={styles.tip}>
    <img src={`${imageDomain}car-safe-two.png`} alt="" />
    *温馨提示 {isInCar ? '下车前确认账单，以免司机多收费用' : '上车前请核对车牌号'}
  </p>
)

interface RideHeadProps {
  title: string
  /** The file of a small picture before the title. */
  picture?: string
  /** Drawn at the right end of the head. */
  extra?: ReactNode
  /** Lines under the title. */
  children?: ReactNode
}

/** How the ride stands. */
export const RideHead = ({ title, picture, extra, children }: RideHeadProps) => (
  <header className={styles.head}>
    <div className={styles.title}>
      {picture && <img src={imageDomain + picture} alt="" />}
      <h2 aria-live="polite">{title}</h2>
      {extra}
    </div>
    {children}
  </header>
)

/** From where to where. */
export const RideEnds = ({ start, end }: { start: string; end: string }) => (
  <dl className={styles.ends}>
    <dt className={styles.from}>[起]</dt>
    <dd>{start}</dd>
    <dt className={styles.to}>[终]</dt>
    <dd>{end}</dd>
  </dl>
)

interface DriverCardProps {
  plate: string | undefined
  /** The car, then its driver. */
  lines: [ReactNode, ReactNode]
  /** A text under the pictures. */
  caption?: string
  /** The addresses of the pictures of a car and a driver. */
  pictures?: [string, string]
}

/** The car and its driver, so that travellers recognise them. */
export function DriverCard({ plate, lines, caption, pictures }: DriverCardProps) {
  const [car, driver] = pictures ?? [`${imageDomain}car-pic-two.png`, `${imageDomain}ren.png`]
  return (
    <div className={styles.driver}>
      <div>
        <strong>{plate}</strong>
        <p>{lines[0]}</p>
        <p>{lines[1]}</p>
      </div>
      <figure>
        <img className={styles.car} src={car} alt="" />
        <img className={styles.face} src={driver} alt="" />
        <figcaption>{caption}</figcaption>
      </figure>
    </div>
  )
}

/** Buttons side by side, the main one last. */
export const RideActions = ({ children }: { children: ReactNode }) => <div className={styles.actions}>{children}</div>

interface RideFareProps {
  /** The total as the page writes it. */
  total: ReactNode
  fees: NonNullable<Ride['PriceDetail']>['PriceList'] | undefined
  /** What the button says while the list is open. */
  foldText?: string
}

/** What the ride costs, and behind a tap what that is made of. */
export function RideFare({ total, fees, foldText = '费用明细' }: RideFareProps) {
  const [feeVisible, setFeeVisible] = useState(false)
  return (
    <div className={styles.fare}>
      <div className={styles.total}>
        <strong>{total}</strong>
        {!!fees?.length && (
          <Button kind="link" onClick={() => setFeeVisible(!feeVisible)}>
            {feeVisible ? foldText : '费用明细'} <Iconfont icon={feeVisible ? 'fold-up' : 'fold-down'} />
          </Button>
        )}
      </div>
      {feeVisible && (
        <ul>
          {fees?.map(({ FeeName, Fee }) => (
            <li key={FeeName}>
              {FeeName} <span>{Fee ?? '--'}元</span>
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}
