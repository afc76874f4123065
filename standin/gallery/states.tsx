import { Button } from '~/components/buttons/Button'
import { EmptyState } from '~/components/lists/EmptyState'
import { FailedState } from '~/components/lists/FailedState'
import { Loading } from '~/components/lists/Loading'
import { Skeleton } from '~/components/lists/Skeleton'
import { Sample } from './frame/Sample'

export default function States() {
  return (
    <>
      <Sample name="Skeleton: with and without picture and action">
        <Skeleton rows={2} />
        <Skeleton avatar={false} action={false} lines={3} />
      </Sample>
      <Sample name="Loading">
        <Loading />
      </Sample>
      <Sample name="EmptyState">
        <EmptyState text="查询不到数据" />
        <EmptyState text="暂无出差申请">
          <Button kind="row">新建申请</Button>
        </EmptyState>
      </Sample>
      <Sample name="FailedState: network, timeout">
        <FailedState onRetry={() => {}} />
        <FailedState picture="timeout" text="查询超时" onRetry={() => {}} />
      </Sample>
    </>
  )
}
