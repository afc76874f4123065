/*
 * Turns the car part of a travel policy into a popup with one card for each rule in use. `rulesOf`
 * leaves out the other rules and brings the rest into one shape of label, lines and note, which
 * the component draws without knowing the kinds of rule. A new kind therefore needs an entry there
 * and no new markup. When no rule is left, a text says that there are no limits.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { NoData } from '~/components/kit/lists/NoData'
import { AtScrollView } from '~/components/kit/popups/AtScrollView'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { costLimit, limitText } from '~/services/cars/booking/carLimits'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { RideHours } from '~/services/codes/policies'
import type { CarPolicyRules, CarTimeWindow, PolicyContent } from '~/services/methods/policy'
import { hoursOf } from './checkRide'
import styles from './popups.module.css'

/**
 * Taken off the object, these functions are called without QlpCarApi as `this`.
 */
const { CarTypeName, exceedingTypeName, timeTypeName, globalData } = QlpCarApi

/**
 * Weekday and weekend windows show hours only, others their dates as well. With the hours 09:00
 * and 18:00 the first kind ends in 09:00~18:00, the second in a form like 2024-05-01
 * 09:00~2024-05-03 18:00.
 */
function carTypeTime(window: CarTimeWindow): string {
  const { TimeType, StartDate, EndDate } = window
  const [start, end] = hoursOf(window)
  const isWeekly = Number(TimeType) === RideHours.Weekday || Number(TimeType) === RideHours.Weekend
  const hours = isWeekly ? `${start}~${end}` : `${StartDate ?? ''} ${start}~${EndDate ?? ''} ${end}`
  return `${timeTypeName(TimeType)} ${hours}`
}

/** The rules that are in use, each with what happens to a ride that breaks it. */
function rulesOf(policy: CarPolicyRules = {}): { label: string; lines: string[]; note?: string }[] {
  const { Grade, Cost, Time, Place } = policy
  const types = Grade?.CarType ?? []
  // Passing 0 as the amount used keeps today's rides out of the text.
  const limit = costLimit(policy, 0)
  // A rule that is not in use leaves a falsy value, which the flatMap at the end turns into an
  // empty list and so removes. The labels serve as React keys and must differ. Car types with the
  // same consequence name it once, through the Set.
  return [
    Grade?.IsUseful && {
      label: '车辆等级',
      lines: [types.map(({ CarTypeCode }) => CarTypeName(CarTypeCode)).join(',')],
      note: [...new Set(types.map(({ Exceeding }) => exceedingTypeName(Exceeding)))].filter(Boolean).join(','),
    },
    limit && { label: '用车费用', lines: [limitText(limit)], note: exceedingTypeName(Cost?.Detail?.Exceeding) },
    Time?.IsUseful && {
      label: '用车时间',
      lines: (Time.Detail?.UseCarTimeTypes ?? []).map(carTypeTime),
      note: exceedingTypeName(Time.Detail?.Exceeding),
    },
    Place?.IsUseful && { label: '用车地点', lines: [(Place.Detail?.Cities ?? []).map(({ Name }) => Name).join('、')] },
  ].flatMap((rule) => rule || [])
}

/** The car rules of a travel policy; drawn while the popup is open. */
export default function CarPolicy({ policys, onBack }: { policys?: PolicyContent; onBack: () => void }) {
  const rules = rulesOf(policys?.PolicyCarV2)
  // CSS paints the first background layer on top, so the shade has to stand before the picture.
  const shade = 'linear-gradient(rgb(22 40 64 / 80%), rgb(22 40 64 / 45%))'
  return (
    <FloatLayout popup title="用车详情" onClose={onBack}>
      <div className={styles.header} style={{ backgroundImage: `${shade}, url(${globalData.imageDomain}car-two.png)` }}>
        <Navbar transparent onBack={onBack} />
        <h2 className={styles.title}>
          <img src={`${globalData.imageDomain}use-car.png`} alt="" />
          用车详情
        </h2>
      </div>
      <AtScrollView>
        {rules.length === 0 && <NoData text="暂无用车限制" />}
        <Cards>
          {rules.map(({ label, lines, note }) => (
            <Card key={label} title={label}>
              {lines.map((line) => (
                <p key={line}>{line}</p>
              ))}
              <p className={styles.note}>{note}</p>
            </Card>
          ))}
        </Cards>
      </AtScrollView>
    </FloatLayout>
  )
}
