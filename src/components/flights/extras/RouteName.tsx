/*
 * Shows a route as its departure and arrival names with an arrow between.
 */
import { Iconfont } from '~/components/kit/icons/Iconfont'

interface RouteNameProps {
  leg: { DepartureName: string; ArrivalName: string }
}

export const RouteName = ({ leg }: RouteNameProps) => (
  <span>
    {leg.DepartureName} <Iconfont icon="route-arrow" color="var(--text-3)" /> {leg.ArrivalName}
  </span>
)
