/*
 * Builds the gallery page for group buying, picture sliders and a tour itinerary. The itinerary is
 * fixed data assembled by small helpers, while the group buying deadlines are worked out from the
 * current time at each render, so the open sample stays open and the closed one closed.
 */
import dayjs from 'dayjs'
import { Card } from '~/components/kit/display/Card'
import { Slider } from '~/components/kit/display/Slider'
import { TeamBuy } from '~/components/tours/TeamBuy'
import { productPicture } from '~/services/tours/tourPictures'
import type { Intro, ItineraryModel } from '../../src/parked/tours/itinerary'
import { ProductLine } from '../../src/parked/tours/ProductLine'
import { Sample } from './frame/Sample'

const head = { IsTeamHeadUser: true }
/**
 * Negative minutes give a time in the past. 1600 minutes is 1 day, 2 hours and 40 minutes ahead.
 * The format drops the seconds, so the result can lie up to a minute earlier than the exact
 * moment.
 */
const later = (minutes: number) => dayjs().add(minutes, 'minute').format('YYYY-MM-DD HH:mm')

const pictures = ['/lake.png', '/river.png', '/beach.png']
/**
 * The fixed height with `cover` crops pictures of different proportions to one size, so the slides
 * stay equally high.
 */
const picture = (name: string) => (
  <img src={productPicture(name)} alt="" style={{ width: '100%', height: 150, objectFit: 'cover' }} />
)

/**
 * Date and category are the same for every element; only `Intro` differs, and the key it carries
 * tells what kind of entry it is.
 */
const element = (Intro: Intro) => ({
  Date: '2026-05-10 09:00',
  ElementContent: { ProductCategoryCName: '火车', Intro },
})
const hours = { StartDate: '2026-05-10 14:00', EndDate: '2026-05-10 17:00' }
const train = {
  DepartureCityName: '上海',
  ArrivalCityName: '杭州',
  TakeOffDate: '2026-05-10 08:00',
  ArrivalDate: '2026-05-10 09:05',
}
/**
 * The first day fills each part of the day line once, with morning and noon but nothing later. The
 * second has `SumLine` 0 and no lists at all, so `ProductLine` must cope with the absent fields.
 */
const itinerary: ItineraryModel = {
  TravelHtml: '1',
  TrafficHtml: '1',
  HotelHtml: '湖畔酒店1晚',
  Prepareds: [element({ PreparedInfo: { DisplayName: '带好身份证' } })],
  LineDate: [
    {
      SumLine: 2,
      DailyRecommands: [element({ DailyRecommand: { Content: '乘高铁抵达杭州，下午游湖。' } })],
      DisJourney: [
        {
          morn: [element({ TrainInfo: train })],
          noon: [element({ TravelProductInfo: { ...hours, SubProductCategoryID: 0, DisplayName: '西湖游船' } })],
        },
      ],
      Hotel: [element({ HotelInfo: { HotelCName: '湖畔酒店' } })],
    },
    { SumLine: 0 },
  ],
  FjTravels: { Journeys: [element({ InsuranceInfo: { DisplayName: '旅行意外险' } })] },
  Tl: { Journeys: [element({ TravelProductInfo: { DisplayName: '24小时电话支援', ProductCode: 'S000NP' } })] },
}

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
      <Sample name="Slider: a ring with a count; with dots and the next slide's edge">
        <Slider label="图片" slides={pictures} renderSlide={picture} circular marks="count" />
        <Slider label="更多图片" slides={pictures} renderSlide={picture} peek marks="dots" />
      </Sample>
      <Sample name="ProductLine">
        <Card>
          <ProductLine model={itinerary} />
        </Card>
      </Sample>
    </>
  )
}
