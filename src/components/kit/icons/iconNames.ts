// Made by scripts/iconFont.mjs from icons.tsv.
/** The code point of every icon in the font. */
export const iconNames = {
  /** Urgent notice (紧急公告) in the notice bar. */
  'notice-urgent': 0xe600,
  /** Hotel keyword type 品牌 (brand). */
  'keyword-brand': 0xe602,
  /** Mobile number field and one-click phone login. */
  mobile: 0xe603,
  /** Mark between start date and end date. */
  'range-separator': 0xe60a,
  /** Telephone call. */
  phone: 0xe612,
  /** Badge on an avatar: approval step in progress. */
  'badge-current': 0xe613,
  /** Close button of popups and dialogs. */
  close: 0xe614,
  /** Selection mark of a list row. */
  selected: 0xe615,
  /** Hotel keyword type 行政区域 (district). */
  'keyword-district': 0xe617,
  /** SMS code field of the login form. */
  'verify-code': 0xe618,
  /** No-data view without a picture. */
  'no-data': 0xe619,
  /** Notice mark behind a travel-policy line. */
  'policy-note': 0xe61a,
  /** Account name field of the login form. */
  account: 0xe61c,
  /** Title of the company account application. */
  'account-apply': 0xe62c,
  /** Right arrow of rows and steps; default glyph of `Iconfont`. */
  'arrow-right': 0xe62d,
  /** Section open, tap to close. */
  'arrow-up': 0xe630,
  /** Section closed, tap to open. */
  'arrow-down': 0xe634,
  /** Hotel address on my itinerary. */
  address: 0xe63e,
  /** Row that opens an editor (documents, airline cards). */
  'row-edit': 0xe647,
  /** Seat choice service (选座服务). */
  'seat-service': 0xe65c,
  /** Hotel of the night in a day plan. */
  'night-hotel': 0xe65d,
  /** Flight in an approval line. */
  'approval-flight': 0xe660,
  /** Company (invoice title); hotel in heads and approval lines. */
  building: 0xe661,
  /** Train in an approval line. */
  'approval-train': 0xe662,
  /** Floating button of the AI assistant. */
  'ai-assistant': 0xe663,
  /** Order entry 待审批 (in approval). */
  'orders-in-approval': 0xe664,
  /** Package tour (旅游产品). */
  'travel-product': 0xe668,
  /** Chat with the travel adviser. */
  'chat-adviser': 0xe669,
  /** Personal invoice title. */
  personal: 0xe66a,
  /** Order status: warning. */
  'status-warning': 0xe670,
  /** Picture list: small pictures are on. */
  'small-pictures-on': 0xe672,
  /** Picture list: small pictures are off. */
  'small-pictures-off': 0xe673,
  /** Empty mark of a check row. */
  unselected: 0xe674,
  /** Right arrow of question rows. */
  'question-arrow': 0xe677,
  /** Opens the choice of an application number. */
  dropdown: 0xe679,
  /** Information mark that opens an explanation. */
  info: 0xe67a,
  /** Travel type 机票 (flight). */
  'type-flight': 0xe67b,
  /** Travel type 火车票 (train). */
  'type-train': 0xe681,
  /** Travel type 酒店 (hotel). */
  'type-hotel': 0xe682,
  /** Delete, clear history. */
  delete: 0xe688,
  /** Bottom tab 我的 (mine). */
  'tab-mine': 0xe689,
  /** Score badge of an adviser. */
  score: 0xe68c,
  /** Bottom tab 我的 (mine), current. */
  'tab-mine-active': 0xe68e,
  /** Hotel address on the company itinerary. */
  'address-company': 0xe691,
  /** Add an entry or a picture. */
  add: 0xe695,
  /** Visa (签证). */
  visa: 0xe696,
  /** Insurance (保险). */
  insurance: 0xe697,
  /** Expense 其它餐饮 (meals). */
  catering: 0xe698,
  /** Tick on the current entry of a choice list. */
  check: 0xe699,
  /** Expense 打车 (taxi); other transport. */
  taxi: 0xe69a,
  /** Expense 地铁/公交 (metro, city bus). */
  'metro-bus': 0xe69b,
  /** Flight: expense, journey, order head. */
  flight: 0xe69c,
  /** Expense 过路费 (road toll). */
  toll: 0xe69d,
  /** Train: expense, journey, order head. */
  train: 0xe69f,
  /** Expense 加油费 (fuel). */
  fuel: 0xe6a0,
  /** Hotel: expense, journey, order head. */
  lodging: 0xe6a1,
  /** Expense 停车费 (parking). */
  parking: 0xe6a2,
  /** Expense 退票/改签 (refund, change). */
  'ticket-refund': 0xe6a3,
  /** Expense 长途汽车 (coach). */
  coach: 0xe6a4,
  /** Switch to another company. */
  'switch-company': 0xe6a5,
  /** Flight head on the company itinerary. */
  'flight-company': 0xe6a8,
  /** Other expenses. */
  'other-expense': 0xe6a9,
  /** Mark of a row that cannot be chosen; bullet of a day plan. */
  disabled: 0xe6aa,
  /** Expense 招聘费用 (recruiting). */
  recruiting: 0xe6af,
  /** Hotel keyword type 酒店 (hotel). */
  'keyword-hotel': 0xe6b2,
  /** Choose a photo from the album. */
  album: 0xe6b4,
  /** Take a photo. */
  camera: 0xe6b6,
  /** Not covered by insurance; close of the company popup. */
  cross: 0xe6b7,
  /** Keyword search; keyword type 关键字. */
  search: 0xe6ba,
  /** Flight order, flight head, mark between two times. */
  plane: 0xe6bc,
  /** Choose the period of an itinerary list. */
  calendar: 0xe6c0,
  /** Add a traveller. */
  'add-person': 0xe6c1,
  /** Edit a record. */
  edit: 0xe6c2,
  /** Journey type 用车 (car). */
  'journey-car-type': 0xe6c3,
  /** Clear a field, remove a picture; order status: failed. */
  clear: 0xe6c6,
  /** Invoice records (开票记录). */
  'invoice-history': 0xe6cd,
  /** Hint on a stay that begins after midnight. */
  'small-hours': 0xe6ce,
  /** Free guarantee item S000NN; text comes with the data. */
  'guarantee-phone': 0xe6cf,
  /** Free guarantee item S000NM; text comes with the data. */
  'guarantee-medical': 0xe6d0,
  /** Default mark of a choice row (cost centre, department). */
  'org-unit': 0xe6d9,
  /** Order entry 待我审批 (waiting for my approval). */
  'waiting-for-me': 0xe6e3,
  /** Product section 行程介绍 (journey). */
  'journey-intro': 0xe6e4,
  /** Train head on the company itinerary. */
  'train-company': 0xe6e5,
  /** Product section 产品说明 (description). */
  'product-intro': 0xe6e8,
  /** Product includes hotels. */
  'includes-hotel': 0xe6ea,
  /** Product section 注意事项 (cautions). */
  caution: 0xe6f2,
  /** Product section 预订须知 (booking notes). */
  'booking-notes': 0xe6f3,
  /** Product section 费用说明 (prices). */
  'expense-intro': 0xe6f5,
  /** No group purchase is running. */
  'no-groups': 0xe6fd,
  /** Product includes transport (交通). */
  'includes-transport': 0xe704,
  /** Product includes activities (玩乐). */
  'includes-fun': 0xe705,
  /** Night header of a day plan. */
  night: 0xe707,
  /** Afternoon header of a day plan. */
  afternoon: 0xe708,
  /** Morning header of a day plan. */
  morning: 0xe709,
  /** Book of saved invoice titles (抬头薄). */
  'title-book': 0xe70b,
  /** Notice mark behind a sample policy line. */
  'policy-hint': 0xe711,
  /** Receiving account: other. */
  'account-other': 0xe712,
  /** Copy button of a swipe row. */
  copy: 0xe713,
  /** Remove a passenger from the booking. */
  'remove-person': 0xe718,
  /** Pick-up time of a car ride. */
  'clock-pickup': 0xe719,
  /** Expense 招待费用 (hospitality). */
  hospitality: 0xe71a,
  /** Expense 其它办公 (other office costs). */
  'office-other': 0xe71b,
  /** Expense 文具费用 (stationery). */
  stationery: 0xe71c,
  /** Expense 物料 (materials). */
  materials: 0xe71e,
  /** Additional service: train. */
  'extra-train': 0xe721,
  /** Plus button of a number stepper; add a passenger. */
  'plus-circle': 0xe727,
  /** Additional service: visa. */
  'extra-visa': 0xe736,
  /** Additional service: travel product or insurance. */
  'extra-service': 0xe738,
  /** Home button of the title bar. */
  home: 0xe745,
  /** Online customer service (在线客服). */
  'online-service': 0xe74a,
  /** Receiving account: cash. */
  'account-cash': 0xe74c,
  /** Receiving account: bank. */
  'account-bank': 0xe74d,
  /** Receiving account: 支付宝. */
  'account-alipay': 0xe74e,
  /** Bottom tab 订单 (orders). */
  'tab-orders': 0xe74f,
  /** Bottom tab 订单 (orders), current. */
  'tab-orders-active': 0xe750,
  /** Number of passengers. */
  person: 0xe758,
  /** Right arrow of links and picker rows. */
  'more-right': 0xe75d,
  /** Expanded, tap to fold. */
  'fold-up': 0xe75e,
  /** Folded, tap to expand. */
  'fold-down': 0xe75f,
  /** From departure city to arrival city in a title. */
  'route-arrow': 0xe762,
  /** From departure city to arrival city in a fee line. */
  'route-arrow-fee': 0xe763,
  /** Sort by price. */
  price: 0xe765,
  /** Sort by time; date row. */
  clock: 0xe766,
  /** Boarding and leaving station in a stop list. */
  'station-marker': 0xe769,
  /** Ticked check box; success; included service. */
  'checkbox-on': 0xe76a,
  /** Empty check box. */
  'checkbox-off': 0xe76b,
  /** Edit an invoice title. */
  'edit-title': 0xe76c,
  /** Refund and change rules. */
  rules: 0xe76f,
  /** Sorted by price, low to high. */
  'price-ascending': 0xe773,
  /** Filter (筛选). */
  filter: 0xe774,
  /** Ticked; done; order status: success. */
  done: 0xe775,
  /** Questionnaire row, chosen. */
  'tick-on': 0xe776,
  /** Sorted by price, high to low. */
  'price-descending': 0xe777,
  /** Payment method 现付 (pay now). */
  'pay-now': 0xe779,
  /** Payment method 现金账户 (cash account). */
  'pay-cash-account': 0xe77a,
  /** Payment method 月结 (monthly settlement). */
  'pay-monthly': 0xe77b,
  /** Call the travel adviser. */
  'phone-adviser': 0xe77e,
  /** Car ride, car rental. */
  car: 0xe780,
  /** Hotel order, hotel head. */
  hotel: 0xe781,
  /** Train order, train head. */
  'train-ticket': 0xe782,
  /** Mark between departure time and arrival time. */
  'plane-route': 0xe783,
  /** Information mark that opens a price table. */
  'info-blue': 0xe784,
  /** From departure city to arrival city in a change card. */
  'change-arrow': 0xe787,
  /** Number of the sales adviser. */
  'phone-consultant': 0xe788,
  /** Right arrow after 快速注册. */
  'register-arrow': 0xe78b,
  /** Radio mark, chosen. */
  'radio-on': 0xe78c,
  /** Right arrow of the delivery address row. */
  'address-arrow': 0xe794,
  /** Add a delivery address. */
  'add-address': 0xe795,
  /** Prices without tax (不含税价). */
  'without-tax': 0xe798,
  /** Direct flights first (直飞优先). */
  'direct-first': 0xe79a,
  /** Flight row of a travel application. */
  'journey-flight': 0xe7a5,
  /** Train row of a travel application. */
  'journey-train': 0xe7a6,
  /** Car row of a travel application. */
  'journey-car': 0xe7a9,
  /** Hotel row of a travel application. */
  'journey-hotel': 0xe7aa,
  /** Mark in the line between two stations. */
  'train-line': 0xe7ab,
  /** Questionnaire row, not chosen. */
  'tick-off': 0xe7af,
  /** Bottom tab 主页 (home), current. */
  'tab-home-active': 0xe7b6,
  /** Bottom tab 消息 (messages), current; unread filter on. */
  'tab-messages-active': 0xe7b7,
  /** Bottom tab 主页 (home). */
  'tab-home': 0xe7b8,
  /** Bottom tab 行程 (trips). */
  'tab-trips': 0xe7b9,
  /** Bottom tab 行程 (trips), current. */
  'tab-trips-active': 0xe7ba,
  /** Bottom tab 消息 (messages); unread filter off. */
  'tab-messages': 0xe7bb,
  /** Order entry 待付款 (to be paid); available credit. */
  'pending-payment': 0xe7c5,
  /** Available deposit (可用预存金额). */
  deposit: 0xe7c6,
  /** Radio mark, not chosen. */
  'radio-off': 0xe7c9,
  /** Back button of the title bar. */
  back: 0xe7d1,
  /** Booking bar: 订机票 (flight). */
  'book-flight': 0xe7db,
  /** Filter (筛选) of approval and service lists. */
  'filter-list': 0xe7de,
  /** Booking bar: 订酒店 (hotel). */
  'book-hotel': 0xe7df,
  /** Booking bar: 订火车票 (train). */
  'book-train': 0xe7e1,
  /** Booking bar: 用车 (car). */
  'book-car': 0xe7e3,
  /** Booking bar: 订单 (orders). */
  'book-orders': 0xe7e5,
  /** Minus button of a number stepper; remove a companion. */
  'minus-circle': 0xe7f0,
  /** Manage messages (管理). */
  manage: 0xe7f7,
  /** One message in the message list. */
  mail: 0xe7ff,
  /** Call the service hotline. */
  'phone-hotline': 0xe804,
  /** Edit a traveller. */
  'edit-person': 0xe806,
  /** Chat with customer service. */
  'chat-service': 0xe807,
  /** Floating refresh button. */
  refresh: 0xe80d,
  /** Seat of a seat map: free or taken. */
  seat: 0xe816,
  /** Seat of a seat map: chosen. */
  'seat-chosen': 0xe817,
  /** Seat of a seat map: not available. */
  'seat-unavailable': 0xe818,
  /** Rating star. */
  star: 0xe82a,
  /** Order entry 全部订单 (all orders). */
  'all-orders': 0xe83d,
  /** Hotel keyword type 城市 (city). */
  'keyword-city': 0xe84e,
  /** Hotel keyword type 机场 (airport). */
  'keyword-airport': 0xe84f,
  /** Password field of the login form. */
  lock: 0xe851,
  /** Insurance head of an approval card. */
  'insurance-order': 0xe861,
  /** Train payment 现金账户 (cash account). */
  'ledger-cash': 0xe867,
  /** Train payment 月结 (monthly settlement). */
  'ledger-monthly': 0xe868,
  /** Train payment 现付 (pay now). */
  'ledger-pay-now': 0xe869,
  /** Hotel keyword type 地标 (landmark). */
  'keyword-landmark': 0xe8e6,
  /** European rail and rail pass. */
  'rail-europe': 0xe92d,
  /** Current position (当前位置). */
  locate: 0xe960,
  /** Free guarantee item S000NL; text comes with the data. */
  'guarantee-support': 0xe964,
  /** Any other free guarantee item. */
  'guarantee-other': 0xe965,
  /** Free guarantee item S000NP; text comes with the data. */
  'guarantee-shield': 0xe966,
  /** Home page tile 机票 (flights). */
  'product-flight': 0xe970,
  /** Home page tile 酒店 (hotels). */
  'product-hotel': 0xe971,
  /** Home page tile 火车票 (trains). */
  'product-train': 0xe972,
  /** Home page tile 用车 (cars). */
  'product-car': 0xe973,
  /** Home page tile 订单 (orders). */
  'product-orders': 0xe974,
  /** Home page tile 出差申请单 (applications). */
  'product-applications': 0xe975,
  /** New business-trip application (出差申请). */
  'new-application': 0xe976,
  /** An earlier search (历史). */
  'earlier-search': 0xe977,
  /** Size of a hotel room. */
  'room-area': 0xe9a0,
  /** Internet in a hotel room. */
  'room-internet': 0xe9a1,
  /** Whether a hotel room is for smokers. */
  'room-smoking': 0xe9a2,
} as const
