/*
 * Opens a city or airline chooser from a row of buttons and prints what was picked. One state
 * value names the open list, so two are never open together, and both the component and its props
 * follow from that name. Picking only updates the printed text; going back is what closes the
 * list.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { AirlineComList } from '~/components/places/AirlineComList'
import { CityList } from '~/components/places/CityList'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { Row, Sample } from './frame/Sample'

const allowed: DestinationCity[] = [
  { cityCode: 'SHA', cityName: '上海', isDomestic: true },
  { cityCode: 'CTU', cityName: '成都', isDomestic: true },
]

/**
 * The keys serve as button labels and as values of the open state, so a new entry gets its button
 * and its list with no other change. The const assertion keeps 'hotel' and 'train' as literal
 * types, where they would otherwise widen to string.
 */
const lists = {
  'Flight cities': {},
  'Hotel destinations': { type: 'hotel', title: '目的地', businessCities: allowed },
  'Train cities': { type: 'train' },
  'Cities of travel products': { type: 'travelProduct' },
} as const

export default function Destinations() {
  // 'Airlines' has no entry in lists because another component shows it, so it must be ruled out
  // before lists[open] is read. Undefined means that nothing is open.
  const [open, setOpen] = useState<keyof typeof lists | 'Airlines'>()
  const [chosen, setChosen] = useState('')
  return (
    <Sample name="CityList, AirlineComList">
      <Row>
        {[...(Object.keys(lists) as (keyof typeof lists)[]), 'Airlines' as const].map((name) => (
          <Button key={name} kind="row-second" onClick={() => setOpen(name)}>
            {name}
          </Button>
        ))}
      </Row>
      <p>{chosen}</p>
      {open === 'Airlines' && (
        <AirlineComList onChange={({ c, n }) => setChosen(`${n} ${c}`)} onBack={() => setOpen(undefined)} />
      )}
      {open && open !== 'Airlines' && (
        <CityList
          {...lists[open]}
          onChange={(city) => setChosen(JSON.stringify(city))}
          onBack={() => setOpen(undefined)}
        />
      )}
    </Sample>
  )
}
