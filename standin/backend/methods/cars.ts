/*
 * Answers the car methods: prices for a way, places and cities, the caller's rides, the driver's
 * position and the addresses used before. A price query stores its estimate in the world, and a
 * ride carries such an estimate, from which its places, distance and duration are later read.
 * Methods about a single ride fetch it through ownRide, which checks the caller first. The
 * driver's position is not stored but worked out anew from the ride's status and times at each
 * request.
 */
import type { RideEnd, RidePlace, Ride as RideReply } from '~/services/methods/cars'
import {
  cityAt,
  metresBetween,
  minutesFor,
  offersFor,
  routeBetween,
  stopsNear,
  vehicles,
  wayBetween,
} from '../offers/cars'
import { cities, destinationCode, findCity, type Position } from '../offers/places'
import { ownOrder } from '../rules/access'
import { refuse } from '../rules/refuse'
import { cancelRide, rideStatus } from '../rules/rides'
import { MINUTE, readTime, SECOND } from '../values/clock'
import { yuan } from '../values/money'
import type { Ride } from '../world/rides'
import type { Person, World } from '../world/World'
import { answer } from './answer'

/**
 * Number also takes coordinates that were posted as text.
 */
const at = ({ Latitude, Longitude }: { Latitude: number; Longitude: number }): Position => ({
  lat: Number(Latitude),
  lon: Number(Longitude),
})

/** "latitude,longitude". */
function readPosition(text: string): Position {
  // Text without a comma leaves lon undefined, and text that is no number gives NaN; both are
  // refused. So is a coordinate of exactly 0.
  const [lat, lon] = text.split(',').map(Number)
  if (!lat || !lon) return refuse('未获取到位置信息', `not a position: ${text}`)
  return { lat, lon }
}

/**
 * The city's name comes from the posted code if findCity knows it, otherwise from the coordinates.
 */
const toPlace = (address: RideEnd): RidePlace => ({
  Latitude: Number(address.Latitude),
  Longitude: Number(address.Longitude),
  Address: address.Address,
  AddressDetail: address.AddressDetail,
  CityName: (findCity(address.CityId) ?? cityAt(at(address))).name,
})

answer('QelApi.RentCar.QueryProductList', (request, { world, ok }) => {
  const { BookingType, UseTime, DepartAddress, ArriveAddress } = request
  // Only a BookingType of 2 makes UseTime count; any other ride starts now, whatever time was
  // posted.
  const isLater = BookingType === '2'
  const useTime = isLater ? readTime(UseTime) : world.now
  // A minute of grace lets through a time that passed while the form was being filled in: 10:00 is
  // still accepted at 10:00:30, but not at 10:01:30. A time that cannot be read is NaN, which
  // would slip through the comparison alone.
  if (Number.isNaN(useTime) || useTime < world.now - MINUTE) return refuse('用车时间不能早于当前时间')
  const metres = metresBetween(at(DepartAddress), at(ArriveAddress))
  const minutes = minutesFor(metres, useTime)
  const id = `E${world.next('estimate', 500_001)}`
  const offers = offersFor(id, metres, minutes, useTime)
  // The offers are kept exactly as they are shown below, marks and prices included, under the id
  // that the client receives as orderId.
  world.estimates.set(id, {
    id,
    isLater,
    useTime,
    from: toPlace(DepartAddress),
    to: toPlace(ArriveAddress),
    metres,
    minutes,
    offers,
  })
  // The offers are one flat list, grouped here by vehicle. A vehicle without offers still appears,
  // with an empty PriceList.
  return ok({
    orderId: id,
    productPriceList: vehicles.map(({ id: VehicleId, name: VehicleName }) => ({
      VehicleId,
      VehicleName,
      PriceList: offers
        .filter(({ vehicleId }) => vehicleId === VehicleId)
        .map(({ mark, supplier, supplierName, price }) => ({
          SupplierId: supplier,
          SupplierName: supplierName,
          SupplierUrl: `/sites/pictures/content/images/heycar/supplier${supplier}.png`,
          TotalFee: yuan(price),
          PriceMark: mark,
          VehicleName,
        })),
    })),
  })
})

answer('QelApi.RentCar.CarDriving', ({ startLocation, endLocation }, { world, ok }) =>
  ok({ routes: [routeBetween(readPosition(startLocation), readPosition(endLocation), world.now)] }),
)

answer('QelApi.RentCar.CarGetAddress', ({ location }, { ok }) => {
  const position = readPosition(location)
  // Only the first stop is used, and there may be none.
  const [stop] = stopsNear(position)
  return ok({
    data: {
      formatted_addresses: { recommend: stop?.Address ?? '' },
      ad_info: { city: `${cityAt(position).name}市` },
      location: { lat: position.lat, lng: position.lon },
    },
  })
})

answer('QelApi.RentCar.QueryCityList', (_, { ok }) => {
  const open = cities.filter(({ isMainland }) => isMainland)
  // The set keeps each province once, in the order in which its first city appears.
  const provinces = [...new Set(open.map(({ province }) => province))]
  return ok({
    Data: provinces.map((province) => ({
      CityList: open
        .filter((city) => city.province === province)
        .map((city) => ({ CityName: city.name, CityId: destinationCode(city) })),
    })),
  })
})

/**
 * Every handler that takes a ride's id should get the ride here, because this is where the order
 * behind it is checked against the caller.
 */
function ownRide(world: World, id: string | undefined, caller: Person): Ride {
  // The older pages name a ride by its estimate.
  const ride = world.rides.get(id ?? '') ?? [...world.rides.values()].find(({ estimate }) => estimate.id === id)
  ownOrder(world.findOrder(ride?.order), caller)
  return ride ?? refuse('未找到该行程')
}

answer('QelApi.RentCar.QueryOrderList', ({ Page, Size, CreateTimeStart, CreateTimeEnd }, { world, caller, ok }) => {
  const [start, end] = [readTime(CreateTimeStart), readTime(CreateTimeEnd)]
  const rides = [...world.rides.values()].filter(({ order, times }) => {
    // A ride without a dispatching time counts as made at 0, so a readable start date leaves it
    // out. As with the applications, a bound that is NaN excludes nothing.
    const made = times.dispatching ?? 0
    return world.findOrder(order)?.booker === caller.userCode && !(made < start) && !(made > end)
  })
  // Pages count from 1: page 2 of size 10 takes the rides at positions 10 to 19.
  return ok({
    Data: rides.slice((Page - 1) * Size, Page * Size).map((ride) => ({
      OrderId: ride.id,
      Status: rideStatus(world, ride),
      UserPhone: caller.phone,
    })),
  })
})

function toRide(world: World, ride: Ride): RideReply {
  // Until a supplier has taken the ride, the first one called lends its name and vehicle.
  // DriverDetail is left out entirely while there is no driver.
  const { estimate, driver, taken, times, fees } = ride
  // The fees add up to 0 while none are charged; TotalPrice then falls back to the price of the
  // offer taken, and to 0 without one.
  const total = fees.reduce((sum, { amount }) => sum + amount, 0)
  return {
    OrderDetail: {
      status: rideStatus(world, ride),
      bookingType: estimate.isLater ? '预约' : '实时',
      departureTime: estimate.useTime,
      driverArrivedTime: times.driverArrived,
      endServiceTime: times.endService,
      startAddress: estimate.from,
      endAddress: estimate.to,
      supplierName: taken?.supplierName ?? ride.called[0]?.supplierName ?? '',
      vehicleGroupName: taken?.vehicle ?? ride.called[0]?.vehicle,
      distance: estimate.metres,
      duration: estimate.minutes,
      estimateDistance: estimate.metres,
      estimateDuration: estimate.minutes,
    },
    ...(driver && {
      DriverDetail: {
        vehicleNo: driver.plate,
        vehicleColor: driver.color,
        vehicleModel: driver.model,
        driverName: driver.name,
        driverScore: driver.score,
        driverPhone: driver.phone,
      },
    }),
    PriceDetail: {
      TotalPrice: yuan(total || (taken?.price ?? 0)),
      PriceList: fees.map(({ name, amount }) => ({ FeeName: name, Fee: yuan(amount) })),
    },
  }
}

answer('QelApi.RentCar.QueryOrderDetail', ({ OrderId }, { world, caller, ok }) =>
  ok(toRide(world, ownRide(world, OrderId, caller))),
)

/** How long the driver takes to come, and the way: the same times by which rides move on. */
const COMING = 35 * SECOND
const DRIVING = 60 * SECOND

/** Where the driver is: on the way to the traveller, waiting, or on the way with them. */
function driverOf({ status, times, estimate }: Ride, now: number): Position | undefined {
  const [start, end] = [at(estimate.from), at(estimate.to)]
  // The driver sets out a little to the north-west of the pick-up point. Deriving this from the
  // ride keeps the starting point the same from one request to the next.
  const home = { lat: start.lat + 0.014, lon: start.lon - 0.011 }
  // Picks the point of the way that matches the elapsed part, held between the first and the last.
  // With 11 points and half the time gone, round(0.5 * 10) gives the point at index 5; a part of
  // 1.4 stays at index 10, so a late status change leaves the car at its goal.
  const along = (from: Position, to: Position, part: number) => {
    const way = wayBetween(from, to)
    return way[Math.min(way.length - 1, Math.max(0, Math.round(part * (way.length - 1))))]
  }
  // A missing time counts as now, which makes the part 0 and puts the driver at the beginning.
  // Seven seconds after dispatch the part is 7 / 35, a fifth of the way.
  if (status === 'dispatched' || status === 'driverStartService')
    return along(home, start, (now - (times.dispatched ?? now)) / COMING)
  if (status === 'driverArrived') return start
  if (status === 'inService') return along(start, end, (now - (times.inService ?? now)) / DRIVING)
  // In any other status, such as before dispatch, there is no position to show.
  return ['endService', 'completed'].includes(status) ? end : undefined
}

answer('QelApi.RentCar.QueryDriverLocation', ({ OrderId }, { world, caller, ok }) => {
  const driver = driverOf(ownRide(world, OrderId, caller), world.now)
  return ok({ DriverLat: driver?.lat.toFixed(6) ?? '', DriverLng: driver?.lon.toFixed(6) ?? '' })
})

// The id is accepted in two spellings, with orderId first. The last argument is true only if force
// was posted as false; leaving it out is not the same.
answer('QelApi.RentCar.YCCancelOrder', ({ OrderId, orderId, force }, { world, caller, ok }) =>
  ok({ CancelAmount: yuan(cancelRide(world, ownRide(world, orderId ?? OrderId, caller), force === false)) }),
)

// The order follows its ride by itself, and what went wrong on a phone is only heard.
answer('QelApi.RentCar.UpdateOrderStatus', (_, { ok }) => ok(null))
answer('QelApi.RentCar.CreateLogs', (_, { ok }) => ok(null))

/**
 * The most addresses kept for one account, and also how many are listed when the client names no
 * Size.
 */
const KEPT_ADDRESSES = 20

answer('QelApi.RentCar.SaveHistory', ({ Address, AddressDetail, City, Latitude, Longitude }, { world, caller, ok }) => {
  // An address used again is taken out here and put back at the front, so it never stands twice.
  // With 20 known, a new one makes 21 and the slice drops the oldest.
  const others = (world.rideAddresses.get(caller.userCode) ?? []).filter((known) => known.Address !== Address)
  const saved = { Address, AddressDetail, City, Latitude, Longitude }
  world.rideAddresses.set(caller.userCode, [saved, ...others].slice(0, KEPT_ADDRESSES))
  return ok(null)
})

answer('QelApi.RentCar.HistoryRecordAddress', ({ Size, City }, { world, caller, ok }) => {
  const known = world.rideAddresses.get(caller.userCode) ?? []
  // Clients write a city with or without the ending 市, so 深圳市 and 深圳 have to match.
  const plain = (name: string) => name.replace(/市$/, '')
  return ok({
    Address: known.filter((one) => !City || plain(one.City) === plain(City)).slice(0, Size ?? KEPT_ADDRESSES),
  })
})

// Without a City the whole list is emptied; with one, only the addresses of that city go.
answer('QelApi.RentCar.DeleteHistory', ({ City }, { world, caller, ok }) => {
  const known = world.rideAddresses.get(caller.userCode) ?? []
  world.rideAddresses.set(
    caller.userCode,
    known.filter((one) => City && one.City !== City),
  )
  return ok(null)
})
