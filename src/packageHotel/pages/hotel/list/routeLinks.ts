import { settings } from '~/platform/settings'
import type { GeoPoint } from '~/services/places/GeoPoint'

/** The addresses at which the map apps of the phone plan the way to a place. */
export const routeLinks = ({ latitude, longitude }: GeoPoint): [app: string, address: string][] => [
  [
    '腾讯地图',
    `qqmap://map/routeplan?type=drive&fromcoord=CurrentLocation&tocoord=${latitude},${longitude}&referer=${encodeURIComponent(settings.mapRouteKey)}`,
  ],
  [
    '百度地图',
    `baidumap://map/direction?destination=${latitude},${longitude}&coord_type=gcj02&src=ios.baidu.openAPIdemo`,
  ],
  ['高德地图', `amapuri://route/plan/?did=&dlat=${latitude}&dlon=${longitude}&dev=0&t=0&pkg=com.autonavi.minimap`],
]
