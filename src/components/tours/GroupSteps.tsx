import { staticPicture } from '~/services/tours/tourPictures'
import { RuledTitle } from './RuledTitle'

/** How buying in a group goes. */
export const GroupSteps = () => (
  <>
    <RuledTitle>拼团流程介绍</RuledTitle>
    <img src={staticPicture('travelProduct/college.png')} alt="" width={700} height={180} style={{ height: 'auto' }} />
  </>
)
