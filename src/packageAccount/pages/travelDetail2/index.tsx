/*
 * Renders a fixed picture of an application's detail page from constants in this module, with no
 * store and no request. The sample feeds the application cards and supplies the applicant's name
 * to the timeline, while the approvers form a single level of that timeline. No state is held, so
 * each render uses the same values.
 */
import { TravelApplicationCards } from '~/components/applications/TravelApplicationCards'
import { OrderApproveTimeline } from '~/components/approvals/OrderApproveTimeline'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { LevelStatus } from '~/services/codes/approvals'
import { ProductCategory } from '~/services/codes/productCategory'
import { chinaNow } from '~/services/core/values/dates'
import type { CusApproveRouting } from '~/services/methods/orders'

/**
 * The constant's name doubles as the property name in the sample's contents, so renaming it would
 * change the shape passed to the cards. The const assertion keeps TripType as the literal 'OW'
 * instead of a plain string.
 */
const Segment = {
  TripType: 'OW',
  DepartureDate: '2021-07-05',
  ArrivalDate: '2021-07-08',
  DepartureCityName: '深圳',
  DepartureCityCode: 'SZX',
  ArrivalCityName: '北京',
  ArrivalCityCode: 'BJS',
} as const

const sample = {
  BTANr: 'BTA20210702',
  ApplicantUserName: '林知遥',
  StatusID: 1,
  StatusCName: '待审核',
  CompantionDisplay: '许一帆',
  Reason: '客户拜访',
  CostCenterInfo: '市场推广费用',
  TravelPolicyContent: '起飞前90分钟最低价',
  Contents: [{ Content: { ProductCategoryID: ProductCategory.DomesticFlight, Segment } }],
}

/**
 * Built once, when the module loads: loaded at 10:30 China time, all three entries show 08:30 and
 * stay there.
 */
const level = ['沈亦舟', '顾清和', '叶南星'].map(
  (ApproveUserName) =>
    ({
      ApproveUserCode: '',
      ApproveUserName,
      StatusID: LevelStatus.Awaited,
      StatusName: '待审批',
      PSOCreateDate: chinaNow().subtract(2, 'hour').format('YYYY-MM-DD HH:mm'),
    }) as CusApproveRouting,
)

/** The layout of an application's detail, with sample values: its buttons do nothing. */
export default function TravelDetail2() {
  // Button texts serve as React keys, so they must stay distinct.
  return (
    <Page>
      <Navbar>申请详情</Navbar>
      <Cards>
        <TravelApplicationCards detail={sample} />
        <Card title="审批流程" showBorder={false}>
          <OrderApproveTimeline
            CusApproveRoutings={[level]}
            CreateTime="2021-07-02 11:30"
            BookingUser={{ BookerID: '', BookerName: sample.ApplicantUserName }}
          />
        </Card>
      </Cards>
      <BottomBar>
        {['审批拒绝', '审批通过', '订机票', '订酒店'].map((text) => (
          <Button key={text} kind="row-second">
            {text}
          </Button>
        ))}
      </BottomBar>
    </Page>
  )
}
