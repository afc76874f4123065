/*
 * Resolves a picture's name to a drawing, from a fixed table or, for names that end in a number,
 * by a rule. The picture host lower-cases the name, tries the family of the folder, then the
 * table, then the rule, so keys here must be in lower case and an entry in the table wins over the
 * rule. That is how "status116" gets its coral cross. The table is built when the module loads,
 * and its drawings are shared by all requests.
 */
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { suppliers } from '../../backend/offers/cars'
import { airliner, banner, city, fastTrain, nightRide, offer, strip } from './banners'
import * as draw from './drawings'
import { hotelBanner } from './hotels'
import { cataloguePictures } from './tours'

/**
 * The pairs hold a strong colour and its pale tint, in the order in which word and tile take them.
 * As const makes each a tuple of two; a plain array could not be spread into fixed parameters.
 */
const flight = ['#1268c4', '#e8f2fd'] as const
const hotel = ['#2f8f17', '#eaf7e6'] as const
const train = ['#c47a0c', '#fdf3e1'] as const
/**
 * This is a pair of colours. The drawing of a car is draw.car, so the prefix matters in the table.
 */
const car = ['#0b8a83', '#e3f5f4'] as const
/**
 * The first of the pair also serves alone, for icons and badges that have no tint.
 */
const papers = ['#3f5672', '#e9eef5'] as const
/**
 * Single colours for marks and states. This green is another than that of the hotel pair.
 */
const [coral, green, amber, grey] = ['#d93a3a', '#0a7d4b', '#96590a', '#97a2b0']

/** The pictures that pages ask for by name, whatever their folder and ending. */
export const pictures: Record<string, draw.Drawing> = {
  // In the place of a missing picture
  no_image: draw.empty('photo-off'),
  hotel_nopic: draw.empty('photo-off'),

  'partner-logo': draw.word('合作平台', ...flight),

  // Banners
  register_banner: strip('免费体验企业差旅', 'rocket'),
  zhuce_bananer: banner('加入企业，轻松出差', 'users'),
  qusbanner: banner('差旅需求问卷', 'clipboard-list'),
  home_banner_20: draw.dusk,
  hote_home_bg: hotelBanner,
  basicbg: city,
  flight_banner: airliner,
  train_banner: fastTrain,
  'car-two': nightRide,
  pophead: banner('欢迎加入Sorvik差旅', 'confetti'),
  aboutqel_1: banner('一站式企业差旅', 'briefcase'),
  aboutqel_2: banner('机票、酒店、火车、用车', 'plane'),
  aboutqel_3: banner('差旅政策随单管控', 'shield-check'),
  aboutqel_4: banner('手机审批，随时处理', 'rubber-stamp'),
  aboutqel_5: banner('月结与统一开票', 'file-check'),
  aboutqel_6: banner('7 × 24 小时服务', 'headset'),
  feedback_pic: offer('免费开通体验账号', '立即注册'),

  // Approval and order states
  shenpi2: draw.stamp('已审批', green),
  status116: draw.badge('x', coral),
  kefu: draw.tile('headset', ...flight),

  // Hotels
  type_hot: draw.icon('flame', coral),
  type_hotels: draw.icon('building-skyscraper'),
  type_localtion: draw.icon('map-pin'),
  type_area: draw.icon('map'),
  type_brand: draw.icon('award'),
  type_group: draw.icon('building-community'),

  // Flights and insurances
  safe1: draw.tile('shield-check', ...flight),
  safe2: draw.tile('shield-check', ...hotel),
  safe3: draw.tile('shield-check', ...train),
  safe4: draw.tile('shield-x', ...papers),

  // Cars
  dep: draw.pin('起', green),
  arr: draw.pin('终', coral),
  redcar: draw.carFromAbove,
  'start-pic': draw.icon('map-pin', green),
  'use-car': draw.icon('car', '#ffffff'),
  'route-two': draw.icon('route', green),
  'car-safe-two': draw.icon('shield-check', '#0066cc'),
  'car-pic-two': draw.car,
  'new-car2': draw.car,
  'driver-img': draw.driver,
  ren: draw.driver,
  delorder: draw.empty('car-off'),
  qiyepay: draw.tile('building', ...flight),
  yinlian: draw.tile('credit-card', ...car),
  weixin: draw.badge('message-circle', green),
  zhifubao: draw.initial('支'),
  loading1: draw.ring,
  'red-loading': draw.ring,

  // Registration
  flag_01: draw.flag('circle-check', green),
  flag_02: draw.flag('headset', '#1268c4'),
  flag_03: draw.flag('confetti', coral),

  // Travel products
  ...cataloguePictures,
  college: draw.groupSteps,
  member: draw.icon('user', papers[0]),
  link: draw.badge('link', papers[0]),
  weapp: draw.badge('message-circle', green),
  qq: draw.badge('users', '#1268c4'),
  weibo: draw.badge('eye', coral),
  nimro: draw.badge('robot', car[0]),
  poster: draw.badge('photo', amber),
}

/** The statuses of an order whose picture is a tick, and those with an hourglass; all others have a cross. */
const done: number[] = [
  OrderStatus.Approved,
  OrderStatus.Ticketed,
  OrderStatus.Ticketing,
  OrderStatus.Paid,
  OrderStatus.Completed,
  OrderStatus.InsuranceSubmitted,
  OrderStatus.TicketKept,
  OrderStatus.Refunded,
]
/**
 * The list of ticks is searched before this one, so a status that stood in both would get a tick.
 */
const waiting: number[] = [
  OrderStatus.Submitted,
  OrderStatus.AwaitingApproval,
  OrderStatus.AwaitingPayment,
  OrderStatus.RefundOrChangeRequested,
  OrderStatus.Changing,
  OrderStatus.AwaitingSeat,
  OrderStatus.Waitlisted,
  OrderStatus.SeatConfirmed,
  OrderStatus.QuoteConfirmed,
  OrderStatus.InsuranceToSubmit,
  OrderStatus.Cancelling,
  OrderStatus.Refunding,
]

/** Families of pictures whose names hold a number. */
export function numbered(name: string): draw.Drawing | undefined {
  // The pattern covers the whole name, so "vip3" matches and "vip3-large" does not. Without a
  // match the family stays undefined and the function ends with undefined, which the picture host
  // answers with 404.
  const [, family, number = ''] = /^(vip|status|supplier)(\d+)$/.exec(name) ?? []
  if (family === 'vip') return draw.grade(number)
  // The id is compared as text, so leading zeros count. An unknown supplier gets the logo with the
  // sign for a vehicle.
  if (family === 'supplier') return draw.initial(suppliers.find(({ id }) => id === number)?.name ?? '车')
  // What is left after this line is a status, so the code below need not test the family again.
  if (family !== 'status') return undefined
  // Here the digits are read as a number, and leading zeros fall away.
  if (done.includes(Number(number))) return draw.badge('check', green)
  // A number that is no known status also ends with the grey cross, not with undefined.
  return waiting.includes(Number(number)) ? draw.badge('hourglass', amber) : draw.badge('x', grey)
}
