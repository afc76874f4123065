/*
 * Fills the world with what people own besides their orders: travellers from outside, coupons,
 * advisers, railway logins, delivery addresses and invoice titles. seedBelongings is the only
 * entry, and its helpers write straight into the maps of the shared World. It reads persons and
 * companies, so those must be seeded first: a missing person is passed over or leaves empty names
 * behind, without an error. Bookings seeded later look up travellers and coupons from here by
 * name, owner and value, so those details are more than decoration.
 */
import { CASH_COUPON } from '../../../src/services/codes/coupons'
import { TitleKind } from '../../../src/services/codes/invoices'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { chinaDay, DAY } from '../values/clock'
import { hashBetween } from '../values/hash'
import type { Coupon, Document, OutsideTraveller, World } from '../world/World'
import { identityNumber } from './people'

/** Travellers outside the company, by name: pinyin, sex and whatever is special about them. */
const outsiders: [name: string, pinyin: string, isFemale: boolean, birthYear: number, documentType?: string][] = [
  ['方以宁', 'Fang Yining', true, 1988],
  ['贺兰舟', 'He Lanzhou', false, 1979],
  // The namesake of an employee.
  ['周砚青', 'Zhou Yanqing', false, 1969],
  ['秦书白', 'Qin Shubai', false, 1992],
  // Flights do not take a seaman's book.
  ['海阔', 'Hai Kuo', false, 1985, 'G'],
  ['阿卜杜热西提·买买提艾力·伊布拉音', 'Abudurexiti Maimaitiaili', false, 1983],
  ['孟繁星', 'Meng Fanxing', true, 1995],
  // A child, whatever the year.
  ['孟小满', 'Meng Xiaoman', true, -7],
  ['司徒静', 'Situ Jing', true, 1974],
  ['Oliver Hartmann', 'Hartmann Oliver', false, 1981, 'PP'],
  ['叶知秋', 'Ye Zhiqiu', true, 1990],
  ['褚云深', 'Chu Yunshen', false, 1987],
]

function addTraveller(
  world: World,
  traveller: Omit<OutsideTraveller, 'code' | 'contacts' | 'cards'>,
  phone: string,
): void {
  // The code is both the map key and a field of the entry, so it is drawn once. The parameter type
  // leaves out code, contacts and cards because they are set here for every traveller.
  const code = `T${world.next('outside traveller', 5001)}`
  const contacts = [{ type: 'PHONE', value: phone, countryCode: '86' }]
  world.outsideTravellers.set(code, { ...traveller, code, contacts, cards: [] })
}

function seedOutsiders(world: World, owner: string): void {
  // Entries without a fifth element fall back to an identity card, 'ID'.
  for (const [index, [name, pinyin, isFemale, year, type = 'ID']] of outsiders.entries()) {
    // A negative year is an age, so -7 gives a child born seven years before the world's present.
    // Month and day come from the index: index 7 gives 08 and 17, index 11 gives 03 and 12. The
    // remainder by 9 keeps the month to one digit behind the fixed 0 and the day between 10 and
    // 18, so the date is always a real one.
    const birthday = `${year < 0 ? new Date(world.now).getFullYear() + year : year}-0${1 + (index % 9)}-1${index % 9}`
    // The pinyin is written surname first, so 'Hartmann Oliver' becomes HARTMANN and OLIVER. Only
    // two words are taken; a third would be dropped.
    const [lastNameEn = '', firstNameEn = ''] = pinyin.toUpperCase().split(' ')
    // The identity number is built from the same birthday and sex as the traveller, so the two
    // agree. Other documents get a number from the name, behind their type, and also need an
    // issuer and an expiry date.
    const document: Document =
      type === 'ID'
        ? { type, number: identityNumber(birthday, isFemale, name) }
        : {
            type,
            number: `${type}${hashBetween(1_000_000, 9_999_999, name)}`,
            issuer: 'CN',
            until: chinaDay(world.now + 1500 * DAY),
          }
    const nationality = type === 'PP' ? 'DE' : 'CN'
    const traveller = { owner, name, lastNameEn, firstNameEn, isFemale, birthday, nationality, documents: [document] }
    // Seven fixed digits and four from the index make eleven, from 13912345001 to 13912345012, one
    // number for each traveller.
    addTraveller(world, traveller, `1391234${String(5001 + index)}`)
  }
}

/** People who have travelled privately stand in their own list of travellers. */
function seedSelf(world: World, owner: string): void {
  const person = world.persons.get(owner)
  if (!person) return
  // The fields are picked one by one so that the password and other account data stay out of the
  // traveller list. The documents array itself is handed on, not a copy of it.
  const { name, lastNameEn, firstNameEn, isFemale, birthday, nationality, documents, phone } = person
  const traveller = { owner, name, lastNameEn, firstNameEn, isFemale, birthday, nationality, documents }
  addTraveller(world, traveller, phone)
}

/** Codes that nobody has activated yet. */
const freshCoupons = ['CASH246810', 'SAVE246810', 'TOUR246810']

function seedCoupons(world: World): void {
  const add = (owner: string, kind: number, yuan: number, from: number, until: number, more: Partial<Coupon> = {}) => {
    // A code given in more wins. Otherwise the current number of coupons goes into the hash,
    // because one owner gets several coupons and the owner alone would give them all the same
    // code.
    const code = more.code ?? `Q${hashBetween(100_000_000, 999_999_999, owner, world.coupons.size)}`
    // Amounts are kept in hundredths of a yuan, so 50 becomes 5000. The two dates count in days
    // from now, negative ones lying in the past. The spread comes last so that more can replace
    // any field above it.
    world.coupons.set(code, {
      code,
      owner,
      kind,
      category: ProductCategory.DomesticFlight,
      name: kind === CASH_COUPON ? `${yuan}元现金券` : `机票立减${yuan}元`,
      remark: kind === CASH_COUPON ? '预订时抵扣订单金额' : '国内机票可用，每单限用一张',
      amount: yuan * 100,
      from: world.now + from * DAY,
      until: world.now + until * DAY,
      order: '',
      ...more,
    })
  }
  for (const owner of ['U1001', 'U1003']) {
    add(owner, CASH_COUPON, 50, -10, 60)
    add(owner, CASH_COUPON, 100, -10, 30)
    add(owner, 1, 20, -5, 90)
    add(owner, 2, 30, -5, 20)
    // Already over: it ran from 100 days ago until three days ago.
    add(owner, CASH_COUPON, 80, -100, -3)
  }
  add('U1004', CASH_COUPON, 50, -90, -10)
  // orders.ts looks for coupons by owner and by value, 30 and 100 yuan; changing such an amount
  // here leaves the order that wants it without a coupon.
  add('U1004', CASH_COUPON, 30, -30, 60)
  add('', CASH_COUPON, 88, -1, 180, { code: freshCoupons[0] })
  add('', 1, 66, -1, 180, { code: freshCoupons[1] })
  // Replaces the category and the texts, which add would otherwise write for domestic flights.
  const forTours = (yuan: number) => ({
    category: ProductCategory.Tour,
    name: `旅游立减${yuan}元`,
    remark: '旅游产品可用，每单限用一张',
  })
  for (const owner of ['U1001', 'U1003']) add(owner, 3, 40, -5, 60, forTours(40))
  add('', 3, 60, -1, 180, { ...forTours(60), code: freshCoupons[2] })
}

export function seedBelongings(world: World): void {
  world.advisers.push(
    { userCode: 'A01', name: '温知夏', phone: '4008001001', score: 4.9, comments: 326 },
    { userCode: 'A02', name: '严慕安', phone: '4008001002', score: 4.8, comments: 214 },
    { userCode: 'A03', name: '乔木森', phone: '4008001003', score: 4.6, comments: 97 },
  )
  seedOutsiders(world, 'U1003')
  seedSelf(world, 'U1001')
  seedSelf(world, 'U1004')
  seedCoupons(world)
  const lockedOut = world.persons.get('U1004')
  // This login has a name of its own, while the two saved below use the person's phone number. The
  // password is the person's own in each case.
  if (lockedOut) world.railway.save(lockedOut.personCode, 'rail475', lockedOut.password)
  const company = world.companies.get('C01')
  for (const owner of ['U1001', 'U1003']) {
    const person = world.persons.get(owner)
    if (person) world.railway.save(person.personCode, person.phone, person.password)
    // Only the railway login depends on the person being found; the address and the invoice title
    // are stored either way, with empty strings for what is missing.
    world.deliveryAddresses.set(world.next('delivery address', 701), {
      AccountCode: owner,
      Consignee: person?.name ?? '',
      Phone: person?.phone ?? '',
      Address: '科苑路18号澜图大厦12层',
      PostCode: '518057',
      CityCode: '440300',
      DistrictCode: '440305',
    })
    const id = world.next('invoice title', 801)
    world.invoiceTitles.set(id, {
      id,
      owner,
      kind: TitleKind.Company,
      title: company?.name ?? '',
      taxNumber: '91440300MA5FX8K21Q',
      address: '深圳市南山区科苑路18号',
      phone: '0755-86001234',
      bank: '招商银行深圳科苑支行',
      bankAccount: '755900123410888',
      isDefault: true,
    })
  }
}
