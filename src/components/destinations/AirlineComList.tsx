import { lazy, Suspense } from 'react'
import { type Airline, suggestAirlines } from '~/services/destinations/suggestions'

const ListPicker = lazy(() =>
  import('~/components/pickers/ListPicker').then(({ ListPicker }) => ({ default: ListPicker<Airline> })),
)

interface AirlineComListProps {
  title?: string
  /** Its `c` is the code, `n` the name. */
  onChange: (airline: Airline) => void
  onBack: () => void
}

/** Finds an airline by code or name; drawn while it is open. */
export const AirlineComList = ({ title = '航空公司列表', onChange, onBack }: AirlineComListProps) => (
  <Suspense fallback={null}>
    <ListPicker
      title={title}
      placeholder="请输入航空公司关键字"
      search={suggestAirlines}
      keyOf={({ c }) => c}
      textOf={({ c, n }) => `(${c}) ${n}`}
      noteOf={({ ne }) => ne}
      onChange={onChange}
      onClose={onBack}
    />
  </Suspense>
)
