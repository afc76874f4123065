/*
 * Writes a leg as its departure name, an arrow and its arrival name.
 */
import { Icon } from '~/components/icons/Icon'

interface RouteNameProps {
  leg: { DepartureName: string; ArrivalName: string }
}

export const RouteName = ({ leg }: RouteNameProps) => (
  <span>
    {leg.DepartureName} <Icon icon="route-arrow" color="var(--text-3)" /> {leg.ArrivalName}
  </span>
)
