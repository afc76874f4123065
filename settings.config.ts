export const nextPort = 'http://next.port'

/**
 * Everything that differs between deployments: hosts, keys, codes, names.
 * Each entry holds its development value, which points at the local stand-ins. A release takes every value from the
 * environment, under "QEL_" and the entry's name in capitals: `backendUrl` is QEL_BACKEND_URL. Lists are comma separated.
 */
const development = {
  /**
   * Where these pages can be reached from outside: the pay centre and shared links lead there. Without it they lead to
   * the address from which the host has loaded the page, which has to be a server then.
   */
  publicUrl: '',
  /** Base address of the main backend, ends with "/". */
  backendUrl: '/backend/',

  /** Pictures of the app, of the expense pages, and those with a path "Content/images/…": folders, end with "/". */
  imageDomain: '/sites/pictures/',
  costImageDomain: '/sites/pictures/cost/',
  staticImageHost: '/sites/pictures/static/',
  /** Pictures of cars, hotels, airline logos ("CA.png"), advertisements and companies: folders, end with "/". */
  carImageHost: '/sites/pictures/content/images/heycar/',
  hotelImageHost: '/sites/pictures/hotels/',
  airlineLogoHost: '/sites/pictures/airlines/',
  advertisementImageHost: '/sites/pictures/advertisements/',
  companyLogoHost: '/sites/pictures/companies/',
  /** The picture of a hotel that has none. */
  defaultHotelPicture: '/sites/pictures/hotel_nopic.png',
  /** Hosts that a path with a leading "/" is put behind: faces, travel products, their destinations, invoices. */
  faceImageHost: '/sites/faces',
  productImageHost: '/sites/pictures/products',
  destinationImageHost: '/sites/pictures/Dest',
  invoiceImageHost: '/sites/pictures/invoices',
  /** Pictures of the expense system's users: the user code follows. */
  avatarUrl: '/sites/avatar/',
  /** Pictures of the travel advisers: a path "UserImg/…" follows. */
  adviserImageHost: '/sites/avatar/',
  /** Where pictures of people are uploaded: the bucket's name follows. */
  pictureUploadUrl: '/sites/upload/',
  faceBucket: 'qlp-face',

  /** Outside services; base addresses that end with "/". */
  payUrl: '/sites/pay/',
  destinationUrl: '/sites/destinations/',
  carMapUrl: '/sites/destinations/MapApi/',
  suggestionUrl: '/sites/destinations/',
  /** Names of the destination service's lists, 32 hexadecimal digits each: airlines first. */
  suggestionScheme: '00000000000000000000000000000000',
  flightSuggestionScheme: '00000000000000000000000000000001',
  hotelSuggestionScheme: '00000000000000000000000000000002',
  /** Hot cities: of the country in Chinese and in English, then abroad in both. */
  hotFlightCitySchemes: [
    '00000000000000000000000000000010',
    '00000000000000000000000000000011',
    '00000000000000000000000000000012',
    '00000000000000000000000000000013',
  ],
  /** Hot cities of the country, then abroad; the first for trains is also the list that suggests their cities. */
  hotHotelCitySchemes: ['00000000000000000000000000000020', '00000000000000000000000000000021'],
  hotTrainCitySchemes: ['00000000000000000000000000000030', '00000000000000000000000000000031'],
  miniAppCodeUrl: '/sites/destinations/',
  trackingUrl: '/sites/tracking/',
  /** The app id of the payment mini program; empty where the host opens none. */
  paymentMiniProgram: '',

  /** Scripts of others that the client loads: the map vendor's host with its key, the captcha with its application. */
  mapScriptHost: '/sites/map/',
  mapScriptKey: 'development',
  /** The key with which a route is asked of the map vendor's app. */
  mapRouteKey: 'development',
  /** With this key the map vendor says where the phone's network is. */
  mapLocationKey: 'development',
  captchaScriptUrl: '/sites/captcha',
  captchaApplication: '100000001',
  /** Further hosts from which those scripts fetch what they need. */
  scriptHosts: [] as string[],

  /** Pages of others inside ours. They are of another origin, so the stand-ins serve them on the next port. */
  assistantUrl: nextPort,
  registrationAssistantUrl: nextPort,
  chatUrl: nextPort,
  chatGroup: 'g100000000000001',
  /** The service desk: its application at the chat, and its telephone. */
  chatApplication: '00000000000000000000000000000001',
  serviceHotline: '400-000-0000',
  serviceEmail: 'service@example.com',
  /** Who sells the tickets, as agreements name the seller: the brand, the company and those that belong to it. */
  operatorName: 'Sorvik差旅（Quillop商务旅行服务有限公司及其关联公司）',
  environmentName: 'development',
  /** "hidden" takes the bar of the five main pages off the list of orders. */
  orderListTabBar: 'shown',

  /** This app at the knowledge service, which takes suggestions: its code, and the address that it names as its own. */
  operateClientCode: '00000000-0000-0000-0000-000000000000',
  clientIp: '127.0.0.1',
  /** This app at the log service. */
  logAppId: '00000000000000000000000000000000',

  /** Bearer of the RSA public key (PEM, SubjectPublicKeyInfo) that encrypts the login password. */
  passwordPublicKey: `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEAqDTxW+zfJEj9YB02IGhX
mjKcUQ0wPhyjHK7qNTvpm1TrHW764f1lik7yYhGgqXP8yTwUFBLt1V4+29MeUs59
x7ms9ALVE7hohAjBNeTQ781zIsZSyRrVnQdqBqvIbyw9nYm3nygO9fYaiBtGuZbW
gHRhUOS0tS18yEyoBkaA7VkwW1w1jAW8DsXQKNCQdu+NzPNZICnSn484S2HEgew4
deo81rkHgozVBlGSIG7uDFJzueF4KIV8swTVIv2ocs30TFgwooEjJlW6G0eAGVVB
JpTAg8SVm6RX8wDHLAVG2A9rQGC7aTagzQjNCR/bA0RSSAsJpuk4rhoiarWpMMGj
CwIDAQAB
-----END PUBLIC KEY-----`,
  /** User codes whose car calls are marked as tests. */
  carTestAccounts: [] as string[],
  /** Companies whose business trips last as long as the hotel stay that is booked. */
  hotelDateCompanies: [] as string[],
  /** Companies whose bookers may pay an order that waits for it before the order system calls it payable. */
  payableCompanyCodes: [] as string[],
  /** The order system's middle vendor. */
  middleVendorCode: 'MV0001',
  /** Codes that the order system wants on every order: of this app as a member of staff and as a user, and of a formula. */
  orderStaffCode: 'S00001',
  orderUserCode: 'US00001',
  transferFormulaId: '00000000-0000-0000-0000-000000000000',
  transferFormulaNumber: 'TF0001',
  /** The flow and its route on which the order system runs train orders. */
  trainAutoFlowNumber: 'AF0003',
  trainFlowRouteNumber: 'FR0003',
  /** The back office on the web, without a "/" at its end. */
  backOfficeUrl: '/sites/office',
  /** Illustrates the railway's check of a mobile number; without it an icon does. */
  railwayPhoneCheckPicture: '',
  /** Where the back office learns what has become of a changed train ticket. */
  trainChangeCallbackUrl: '/sites/office/Train/Applichange',
  /** The office that sells flights. */
  flightOfficeCode: 'QEL001',
  /** The office that sells travel products. */
  tourOfficeCode: 'QEL001',
  /** The office that sells hotel rooms, the cache and the vendor that its orders name, and the client that its searches name. */
  hotelOfficeCode: 'QEL002',
  hotelServerCacheId: '00000000-0000-0000-0000-000000000000',
  hotelDisplayVendor: 'Sorvik差旅',
  hotelUserAgent: '.NET Framework/4.0.30319.42000 (Microsoft Windows NT 6.2.9200.0) ZaderOdaredoVuro/1.1.0.24',
  /** The office that sells rides and the system through which they are booked; the vendors of the older car pages. */
  carOfficeCode: 'QEL001',
  carGdsCode: 'CAR',
  olderCarVendorCode: 'IV0001',
  olderCarMiddleVendorCode: 'MV0002',
  /** The office through which insurances for trips abroad are bought. */
  insuranceOfficeId: 'QEL001',

  /** Who acts where a new company has nobody yet, the discounts of its flights and hotels, and the company that serves it. */
  registrationOperatorCode: 'US00001',
  airOfficeDiscountCode: 'DC0001',
  hotelOfficeDiscountCode: 'DC0002',
  registrationServiceCompanyCode: 'SC0001',
  /**
   * Empty: each invited colleague gets a random password. A value is the password of all of them, and anybody can read
   * it in the bundle.
   */
  inviteeInitialPassword: '',
  /** Share codes: of a registration that no adviser has led to, and of the registration page when it is shared. */
  referrerShareCode: 'A01',
  registrationShareCode: 'A01',
  /** Whoever answers companies that no adviser has asked: WeChat ID, name, telephone, pictures, and a film about the service. */
  specialistWeChat: 'sorvik-service',
  adviserName: '温知夏',
  adviserPhone: '4008001001',
  adviserPicture: '/sites/faces/A01.png',
  adviserQrCode: '/sites/faces/A01-qr.png',
  introductionVideo: '/sites/introduction.webm',

  /** Whom companies turn to that want an account. */
  referrerNumber: '100001',
  salesManagerName: '陈静',
  divManagerName: '刘洋',
  accManagerName: '周敏',
}

export type Settings = typeof development

const variable = (name: string) => `QEL_${name.replace(/[A-Z]/g, (letter) => `_${letter}`).toUpperCase()}`

/** What the environment says, in the form of the development value. */
function read(given: string, standard: string | string[]): string | string[] {
  if (Array.isArray(standard)) return given.split(/\s*,\s*/).filter(Boolean)
  // Paths are put straight behind addresses.
  return standard.endsWith('/') ? given.replace(/(?<!\/)$/, '/') : given
}

/** A release refuses to be built with a development value; `DEPLOYMENT=demo` builds one for the stand-ins. */
export function readSettings(environment: Record<string, string | undefined>, isRelease = false): Settings {
  const missing: string[] = []
  const settings = Object.entries(development).map(([name, standard]) => {
    const given = environment[variable(name)]
    // A list may be empty; an empty text is a variable that somebody forgot to fill.
    if (given || (given === '' && Array.isArray(standard))) return [name, read(given, standard)]
    // What is empty in development is optional.
    if (standard !== '') missing.push(variable(name))
    return [name, standard]
  })
  if (isRelease && environment.DEPLOYMENT !== 'demo' && missing.length > 0) {
    const message = `A release needs its own settings, which settings.config.ts explains. Missing:\n${missing.join('\n')}`
    throw Object.assign(new Error(message), { stack: '' })
  }
  return Object.fromEntries(settings)
}

/**
 * The settings as the bundle holds them: an expression. Which port follows the client's own is known only to the page,
 * because the stand-ins may serve one build on any port, to a phone on the same network too.
 */
export const settingsCode = (settings: Settings): string =>
  JSON.stringify(settings).replaceAll(
    `"${nextPort}"`,
    'location.protocol+"//"+location.hostname+":"+(Number(location.port)+1)',
  )
