import type { FunctionComponent } from 'react'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import { routeConfig } from '~/services/trains/routeConfig'
import { type TrainSearchFilter, trainHandOff } from '~/services/trains/trainBooking'
import { userStore } from '~/services/trains/userStore'

async function read(): Promise<TrainSearchFilter | undefined> {
  const [booking, user] = await Promise.all([trainHandOff.read(), userStore.restore()])
  const isWhole = user && (!booking?.isChange || userStore.getChangeOrderData())
  return isWhole ? booking : undefined
}

/** A page of a train booking. It finds the record, and in `userStore` the user and the order to change. */
export const withTrainBooking = (title: string, Content: FunctionComponent<{ booking: TrainSearchFilter }>) =>
  withRecord(
    title,
    {
      read,
      gone: {
        text: '行程信息已失效，请重新查询',
        action: '重新查询',
        leave: () => redirectTo({ url: routeConfig.routes.Index() }),
      },
    },
    Content,
  )
