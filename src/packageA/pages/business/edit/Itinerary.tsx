/*
 * Draws one card per journey of an application being edited. A journey that fits the form gets a
 * kind picker and the rows for that kind, and any other gets a single line of text. Edits go
 * straight to the journey's own methods, which put a new content object in place of the old one.
 * The components are observers, so that replacement is what redraws them.
 */
import { observer } from 'mobx-react-lite'
import { CityItem } from '~/components/applications/form/CityItem'
import { describeJourney } from '~/components/applications/journeyRows'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { Segmented } from '~/components/kit/forms/Segmented'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { JourneyType } from '~/services/applications/bookingTripByDefault'
import { CarFields } from './CarFields'
import type { Edit } from './Edit'
import type { JourneyFieldsProps } from './journeyFields'

/**
 * Picking the kind a journey already has changes nothing, while another kind replaces the whole
 * content, so cities entered before are lost.
 */
const types: { value: JourneyType; label: string }[] = [
  { value: 'Air', label: '机票' },
  { value: 'Hotel', label: '酒店' },
  { value: 'Train', label: '火车票' },
  { value: 'Car', label: '用车' },
]

/**
 * Serves flights and trains alike, but only a flight can be switched to a return, since a train
 * journey fits the form with exactly one trip.
 */
const RouteFields = observer(function RouteFields({ journey, form }: JourneyFieldsProps) {
  // The two methods can be taken off the journey because it binds its actions to itself.
  // `isCircular` compares city codes: equal non-empty codes give true, two empty ones give false,
  // and so does a stored journey that nobody has changed.
  const { type, route, isReturn, isCircular, setReturn, changeRoute } = journey
  const isFlight = type === 'Air'
  const list = isFlight ? 'flight' : 'train'
  return (
    <>
      {isFlight && (
        <InfoItem label="单程往返">
          <Segmented
            options={[
              { label: '单程', value: 0 },
              { label: '往返', value: 1 },
            ]}
            value={isReturn ? 1 : 0}
            onChange={(value) => setReturn(value === 1)}
          />
        </InfoItem>
      )}
      <CityItem
        {...form.getField(route?.DepartureName)}
        required
        label="出发城市"
        type={list}
        onChange={({ cityCode, cityName }) => changeRoute({ DepartureCode: cityCode, DepartureName: cityName })}
      />
      <CityItem
        {...form.getField(route?.ArrivalName)}
        required
        label="到达城市"
        validator={() => !isCircular}
        errorInfo={isCircular ? '出发与到达城市不能相同' : undefined}
        type={list}
        onChange={({ cityCode, cityName }) => changeRoute({ ArrivalCode: cityCode, ArrivalName: cityName })}
      />
    </>
  )
})

/**
 * `setStay` is handed over unwrapped and takes the whole chosen city. It writes code and name
 * together and clears `RegionName`, so no region of the previous city stays behind.
 */
const StayFields = observer(function StayFields({ journey, form }: JourneyFieldsProps) {
  return (
    <CityItem
      {...form.getField(journey.stay?.DistrictName)}
      required
      label="入住城市"
      type="hotel"
      onChange={journey.setStay}
    />
  )
})

/**
 * A kind added to the picker needs an entry here too.
 */
const fields = { Air: RouteFields, Train: RouteFields, Hotel: StayFields, Car: CarFields }

/** The journeys in the form. They have the days of their application, not their own. */
export const Itinerary = observer(function Itinerary({ edit }: { edit: Edit }) {
  // A journey switched to a car starts with this town. While the position is unknown, it starts
  // with no towns.
  const { currentPosition: position } = edit.position
  return (
    <>
      {edit.journeys.map((journey, index) => {
        // The capital letter matters: JSX would take a lower-case name for an HTML tag.
        const Fields = fields[journey.type]
        // The key belongs to the journey and the title to its place. When the second of three is
        // removed, the third becomes 行程2 but keeps its key, and with it the state of its card. The
        // first journey has no delete button, so one always remains.
        return (
          <Card
            key={journey.key}
            rows
            required
            title={`行程${index + 1}`}
            rightContent={
              index > 0 &&
              journey.isEditable && (
                <Button kind="link" onClick={() => edit.removeJourney(journey)}>
                  <Iconfont icon="delete" />
                  删除行程
                </Button>
              )
            }
          >
            {journey.isEditable ? (
              <>
                <PickerItem
                  label="申请类型"
                  range={types}
                  value={journey.type}
                  onChange={({ value }) => journey.setType(value, position)}
                />
                <Fields journey={journey} form={edit.journeyForm} position={position} />
              </>
            ) : (
              <InfoItem
                column
                align="left"
                label={describeJourney(journey.content)?.title ?? '其他行程'}
                value="此行程不能在这里修改，提交后保持不变"
              />
            )}
          </Card>
        )
      })}
      <Button kind="second" onClick={edit.addJourney}>
        <Iconfont icon="add" />
        添加行程
      </Button>
    </>
  )
})
