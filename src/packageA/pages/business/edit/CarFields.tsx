/*
 * Shows the fields for using a car: towns, hours, addresses, number of rides and the kind of use.
 * The values live in the journey's `ride`; changes go back through `changeRide`, `addCity` and
 * `removeCity`, and observing the journey renders the fields again. The one state kept here is
 * which of the two addresses is being picked, and this opens the address search after the other
 * fields.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CityItem } from '~/components/applications/form/CityItem'
import { CarAddress } from '~/components/cars/search/CarAddress'
import { ToggleSwitch } from '~/components/kit/buttons/ToggleSwitch'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { ChosenRows } from '~/components/kit/pickers/ChosenRows'
import { DateRange } from '~/components/kit/pickers/DateRange'
import styles from './edit.module.css'
import type { JourneyFieldsProps } from './journeyFields'

/**
 * `mode` is the number stored in the ride's `UseMode`. Though drawn as check boxes, the two
 * exclude each other: a click stores a list of just that mode, so choosing 2 turns [1] into [2],
 * and clicking the chosen one again does not clear it.
 */
const scenes = [
  { mode: 1, label: '市内用车' },
  { mode: 2, label: '前往火车站、机场、跨市用车' },
]

/** When, where and how a car may be used. */
export const CarFields = observer(function CarFields({ journey, form, position }: JourneyFieldsProps) {
  // The address being picked: 0 for the departure, 1 for the arrival, undefined while the search
  // is closed. Since 0 is falsy, the search must be opened by comparing with undefined.
  const [flag, setFlag] = useState<0 | 1>()
  // While the journey `isUntouched` its addresses are marked optional; after that they are
  // required.
  const { ride, cities, isUntouched, changeRide } = journey
  // A journey of another type may have no ride, and then there is nothing to edit.
  if (!ride) return null
  const { UseMode, IsGoBack = false } = ride
  // An hour that is not set is null in the ride but '' in the picker, so it is converted both
  // ways. Towns are keyed and removed by their position in the list, not by name. Without a known
  // position the address search starts from the fixed coordinates.
  return (
    <>
      <div>
        <CityItem
          {...form.getField(ride.DepartureName)}
          required
          label="用车城市"
          type="hotel"
          text=""
          placeholder={cities.length > 0 ? '添加用车城市' : '请选择用车城市'}
          onChange={journey.addCity}
        />
        {cities.length > 0 && (
          <div className={styles.chips}>
            <ChosenRows
              rows={cities.map(({ cityName }, index) => ({ cityName, index }))}
              keyOf={({ index }) => index}
              textOf={({ cityName }) => cityName}
              onRemove={({ index }) => journey.removeCity(index)}
            />
          </div>
        )}
      </div>
      <DateRange
        label="用车时段"
        mode="time"
        value={[ride.StartTime ?? '', ride.EndTime ?? '']}
        onChange={([StartTime = '', EndTime = '']) =>
          changeRide({ StartTime: StartTime || null, EndTime: EndTime || null })
        }
      />
      <InfoItem
        {...form.getField(ride.DepartureLocation)}
        required={!isUntouched}
        optional={isUntouched}
        isEditing
        label="出发地"
        placeholder="请选择"
        onClick={() => setFlag(0)}
      />
      <InfoItem
        {...form.getField(ride.ArrivalLocation)}
        required={!isUntouched}
        optional={isUntouched}
        isEditing
        label="目的地"
        placeholder="请选择"
        onClick={() => setFlag(1)}
      />
      <InfoItem label="可往返">
        <ToggleSwitch checked={IsGoBack} label="可往返" onChange={() => changeRide({ IsGoBack: !IsGoBack })} />
      </InfoItem>
      <InfoItem label="用车次数">
        <InputNumber label="用车次数" value={ride.Qty} onChange={(Qty) => changeRide({ Qty })} />
      </InfoItem>
      <InfoItem column align="left" label="请选择用车场景">
        <div className={styles.scenes}>
          {scenes.map(({ mode, label }) => (
            <CheckBox
              key={mode}
              label={label}
              checked={UseMode?.includes(mode) ?? false}
              onChange={() => changeRide({ UseMode: [mode] })}
            />
          ))}
        </div>
      </InfoItem>
      {flag !== undefined && (
        <CarAddress
          flag={flag}
          latitude={Number(position?.Latitude ?? 23.10647)}
          longitude={Number(position?.Longitude ?? 113.32446)}
          citys={{ d: '', a: '' }}
          locationCity=""
          onBack={() => setFlag(undefined)}
          onClick={({ Address }) => {
            // Closes the search. `flag` keeps its value within this call, so the next line still
            // knows which address was asked for.
            setFlag(undefined)
            changeRide(flag === 0 ? { DepartureLocation: Address } : { ArrivalLocation: Address })
          }}
        />
      )}
    </>
  )
})
