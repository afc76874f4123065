import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { type SuggestedAirline, suggestAirlines } from '~/services/places/suggestions'

interface AirlineComListProps {
  title?: string
  /** Called with the chosen airline: `c` is its code, `n` its name. */
  onChange: (airline: SuggestedAirline) => void
  onBack: () => void
}

export default ({ title = '航空公司列表', onChange, onBack }: AirlineComListProps) => (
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
)
