import dayjs from 'dayjs'
import { TeamBuy } from '~/components/tours/TeamBuy'
import { Sample } from './frame/Sample'

const head = { IsTeamHeadUser: true }
const later = (minutes: number) => dayjs().add(minutes, 'minute').format('YYYY-MM-DD HH:mm')

export default function Travel() {
  return (
    <>
      <Sample name="TeamBuy">
        <TeamBuy TeamBuys={[head]} TeamBuyPersonQty={3} end={later(1600)} />
      </Sample>
      <Sample name="TeamBuy: small and full, closed">
        <TeamBuy TeamBuys={[head, {}, {}, {}]} TeamBuyPersonQty={4} isCountDown={false} isDefalut={false} />
        <TeamBuy TeamBuys={[{}, head]} TeamBuyPersonQty={8} end={later(-1)} />
      </Sample>
    </>
  )
}
