/*
 * Shows what a list displays when it has no rows to show: skeletons, a loading sign, an empty
 * notice and a failure with retry. Everything is fixed, without state or requests.
 */
import { Button } from '~/components/kit/buttons/Button'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { Sample } from './frame/Sample'

export default function States() {
  // The retry handlers are empty, so a tap leaves the failed state standing. In the skeleton with
  // `rowWidth`, the three widths match its three lines one to one.
  return (
    <>
      <Sample name="Skeleton: with and without picture and action, with widths, column">
        <Skeleton rows={2} />
        <Skeleton avatar={false} action={false} lines={3} />
        <Skeleton lines={3} avatarSize={120} avatarShape="square" action={false} rowWidth={['100%', '80%', '60%']} />
        <Skeleton type="column" animateName="elastic" />
      </Sample>
      <Sample name="Loading">
        <Loading />
      </Sample>
      <Sample name="NoData">
        <NoData text="查询不到数据" />
        <NoData icon="train-ticket" text="暂无车票" />
        <NoData text="暂无出差申请">
          <Button kind="row">新建申请</Button>
        </NoData>
      </Sample>
      <Sample name="FailedState: network, timeout">
        <FailedState onRetry={() => {}} />
        <FailedState picture="timeout" text="查询超时" onRetry={() => {}} />
      </Sample>
    </>
  )
}
