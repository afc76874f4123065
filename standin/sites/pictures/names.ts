import { suppliers } from '../../backend/offers/cars'
import { airliner, banner, city, fastTrain, nightRide, offer } from './banners'
import * as draw from './drawings'
import { hotelBanner } from './hotels'
import { cataloguePictures } from './tours'

const flight = ['#1268c4', '#e8f2fd'] as const
const hotel = ['#2f8f17', '#eaf7e6'] as const
const train = ['#c47a0c', '#fdf3e1'] as const
const car = ['#0b8a83', '#e3f5f4'] as const
const papers = ['#3f5672', '#e9eef5'] as const
const [coral, green, amber, grey] = ['#d93a3a', '#0a7d4b', '#96590a', '#97a2b0']

/** The pictures that pages ask for by name, whatever their folder and ending. */
export const pictures: Record<string, draw.Drawing> = {
  // Empty pages
  search_no_data: draw.empty('search-off'),
  timeout: draw.empty('clock-off'),
  network: draw.empty('wifi-off'),
  no_data2: draw.empty('inbox'),
  nopic: draw.empty('inbox'),
  noflight: draw.empty('plane-off'),
  noflight1: draw.empty('plane-off'),
  xff: draw.empty('gift'),
  no_image: draw.empty('photo-off'),
  hotel_nopic: draw.empty('photo-off'),
  hotel_nopic1: draw.empty('photo-off'),

  'partner-logo': draw.word('合作平台', ...flight),

  // Banners
  register_banner: banner('免费体验企业差旅', 'rocket'),
  zhuce_bananer: banner('加入企业，轻松出差', 'users'),
  qusbanner: banner('差旅需求问卷', 'clipboard-list'),
  home_banner_20: draw.dusk,
  hote_home_bg: hotelBanner,
  basicbg: city,
  flight_banner: airliner,
  train_banner: fastTrain,
  'car-two': nightRide,
  'car-bg-two': nightRide,
  pophead: banner('注册成功', 'confetti'),
  aboutqel_1: banner('一站式企业差旅', 'briefcase'),
  aboutqel_2: banner('机票、酒店、火车、用车', 'plane'),
  aboutqel_3: banner('差旅政策随单管控', 'shield-check'),
  aboutqel_4: banner('手机审批，随时处理', 'rubber-stamp'),
  aboutqel_5: banner('月结与统一开票', 'file-check'),
  aboutqel_6: banner('7 × 24 小时服务', 'headset'),
  feedback_pic: offer('免费开通体验账号', '立即注册'),

  // Home page
  home_new_icon5: draw.tile('plane', ...flight),
  home_new_icon1: draw.tile('bed', ...hotel),
  home_new_icon2: draw.tile('train', ...train),
  home_new_icon3: draw.tile('car', ...car),
  home_new_icon8: draw.tile('clipboard-list', ...papers),
  home_new_icon13: draw.tile('briefcase', ...papers),
  home_new_icon9: draw.tile('file-plus', ...papers),
  home_new_icon6: draw.tile('clipboard-check', ...papers),
  home_new_icon10: draw.tile('rubber-stamp', ...papers),
  'sorvik-app-logo': draw.tile('plane', '#ffffff', '#162840'),

  // Approval and order states
  apprstatus1: draw.badge('hourglass', amber),
  apprstatus2: draw.badge('x', coral),
  apprstatus3: draw.badge('check', green),
  more: draw.badge('dots', grey),
  shenpi2: draw.stamp('已审批', green),
  status116: draw.badge('x', coral),
  used: draw.stamp('已使用', grey),
  overdue: draw.stamp('已过期', grey),
  kefu: draw.tile('headset', '#ffffff', '#1268c4'),
  kefu2: draw.tile('headset', '#ffffff', '#1268c4'),

  // Hotels
  type_hot: draw.icon('flame', coral),
  type_hotels: draw.icon('building-skyscraper'),
  type_localtion: draw.icon('map-pin'),
  type_area: draw.icon('map'),
  type_brand: draw.icon('award'),
  type_group: draw.icon('building-community'),
  brandicon: draw.icon('crown', amber),
  rating: draw.icon('star', amber),
  gou1: draw.icon('check', coral),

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
  'lv-quan-two': draw.icon('circle', green),
  'cheng-quan-two': draw.icon('circle', '#c47a0c'),
  'red-gou2': draw.badge('check', coral),
  'gray-gou2': draw.icon('circle', grey),
  loading1: draw.ring,
  'red-loading': draw.ring,

  // Registration
  zhuce_01: draw.icon('building'),
  zhuce_02: draw.icon('user'),
  zhuce_03: draw.icon('device-mobile'),
  flag_01: draw.flag('circle-check', green),
  flag_02: draw.flag('headset', '#1268c4'),
  flag_03: draw.flag('confetti', coral),

  // Travel products
  ...cataloguePictures,
  arrow: draw.icon('arrow-right'),
  star: draw.icon('star', '#e89c1a'),
  clock: draw.icon('clock', coral),
  college: draw.groupSteps,
  member: draw.icon('user', papers[0]),
  link: draw.badge('link', papers[0]),
  weapp: draw.badge('message-circle', green),
  qq: draw.badge('users', '#1268c4'),
  weibo: draw.badge('eye', coral),
  nimro: draw.badge('robot', car[0]),
  poster: draw.badge('photo', amber),
}

/** States that end well, that wait for somebody, and the rest. */
const done = [6, 11, 26, 28, 29, 31, 47, 50]
const waiting = [1, 2, 3, 13, 17, 21, 22, 23, 25, 30, 45, 51]

/** Families of pictures whose names hold a number. */
export function numbered(name: string): draw.Drawing | undefined {
  const [, family, number = ''] = /^(vip|status|supplier)(\d+)$/.exec(name) ?? []
  if (family === 'vip') return draw.grade(number)
  if (family === 'supplier') return draw.initial(suppliers.find(({ id }) => id === number)?.name ?? '车')
  if (family !== 'status') return undefined
  if (done.includes(Number(number))) return draw.badge('check', green)
  return waiting.includes(Number(number)) ? draw.badge('hourglass', amber) : draw.badge('x', grey)
}
