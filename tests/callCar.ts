import type { FrameLocator } from 'playwright-core'
import type { SavedCarSearch } from '../src/services/cars/older/savedCarSearch'
import type { Order } from '../standin/backend/world/orders'
import type { Phone } from './phone'
import { queryOf } from './steps'

/** Types a place into the open address picker and takes it. */
export async function typePlace(top: FrameLocator, name: string): Promise<void> {
  const picker = top.getByRole('dialog')
  await picker.getByPlaceholder(/输入(终点|出发地)/).fill(name.slice(-2))
  await picker
    .getByRole('button', { name: new RegExp(`${name}.*(公里|m)$`) })
    .first()
    .click()
}

/** On the car home page. */
export async function chooseDestination(top: FrameLocator, name: string): Promise<void> {
  await top.getByRole('button', { name: '选择目的地' }).click()
  await typePlace(top, name)
}

/** Calls the ticked offers. Answers the number of the order and that of the ride. */
export async function callCar(top: FrameLocator): Promise<{ id: string; pnr: string }> {
  await top.getByRole('button', { name: '立即呼叫' }).click()
  await top.getByText('正在呼叫附近车辆').waitFor()
  const { id = '', pnr = '' } = await queryOf(top)
  return { id, pnr }
}

/** No page leads to the older trip pages, nor leaves the record that they need: this does both for a called ride. */
export async function openOlderPage(
  { top, backend }: Phone,
  page: string,
  { id, pnr }: { id: string; pnr: string },
): Promise<void> {
  const { lines, travellers } = (await backend('read', { number: id })) as Order
  const pin = (name: string, latitude: number, longitude: number) => ({
    latitude,
    longitude,
    width: 30,
    height: 45,
    iconPath: `/sites/pictures/${name}.png`,
  })
  const value: SavedCarSearch = {
    orderId: pnr,
    qlpOrder: lines[0]?.number ?? '',
    staff: travellers.map(({ name }) => ({ PersonName: name })),
    departureDate: '现在出发',
    priceMarks: [
      {
        SupplierId: '1',
        SupplierName: '澜途出行',
        SupplierUrl: '',
        VehicleName: '经济型',
        TotalFee: 50,
        PriceMark: '1',
      },
    ],
    Markers: [
      { id: 'start', ...pin('dep', 31.2285, 121.4782) },
      { id: 'end', ...pin('arr', 31.198, 121.336) },
    ],
    payWay: 1,
  }
  const text = JSON.stringify({ id: 'saved', person: travellers[0]?.code, value })
  await top.locator('body').evaluate(
    (_, [record, address = '']) => {
      localStorage.setItem('cacheStore/_CARSEARCHMAP', JSON.stringify(record))
      history.replaceState(null, '', address)
      location.reload()
    },
    [text, `#/packageCar/pages/${page}/index`],
  )
}
