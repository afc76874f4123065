import type { FunctionComponent } from 'react'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import type { HandOff } from '~/services/core/navigation/HandOff'

/** A page of a hotel booking: it needs what the page before has left, and leads back to the search without it. */
export const withHotelRecord = <Record,>(
  title: string,
  handOff: HandOff<Record>,
  Content: FunctionComponent<{ booking: Record }>,
  text = '预订信息已失效，请重新搜索',
) =>
  withRecord(
    title,
    {
      read: () => handOff.read(),
      track: false,
      gone: { text, action: '重新搜索', leave: () => redirectTo({ url: '/packageHotel/pages/hotel/index/index' }) },
    },
    Content,
  )
