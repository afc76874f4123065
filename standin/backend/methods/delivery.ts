/*
 * Keeps delivery addresses in the world's map, each stamped with the account that added it.
 * Reading filters by that stamp, while changing or deleting first passes the id through one
 * ownership check. Province, city and district names are not stored but looked up from the codes
 * on reading.
 */
import { areaList } from '@vant/area-data'
import type { Area } from '~/services/methods/company'
import { refuse } from '../rules/refuse'
import type { Person, World } from '../world/World'
import { answer } from './answer'

const { province_list: provinces, city_list: cities, county_list: districts } = areaList

function areaOf(CityCode: string, DistrictCode: string): Area | undefined {
  // The first two digits of a city code give its province, so 310100 becomes 310000. An unknown
  // province leaves the whole area undefined.
  const ProvinceCode = `${CityCode.slice(0, 2)}0000`
  const ProvinceName = provinces[ProvinceCode]
  if (!ProvinceName) return undefined
  return {
    ProvinceCode,
    ProvinceName,
    CityCode,
    CityName: cities[CityCode],
    DistrictCode,
    DistrictName: districts[DistrictCode],
  }
}

// A Map keeps insertion order, so the caller's oldest address is the default; once it is deleted,
// the next one takes over.
answer('QelApi.CRM.DeliveryAddress.DeliveryAddressGet', (_, { world, caller, ok }) =>
  ok({
    DeliveryAddressDetails: [...world.deliveryAddresses]
      .filter(([, { AccountCode }]) => AccountCode === caller.userCode)
      .map(([ID, address], index) => ({
        ID,
        Consignee: address.Consignee,
        Phone: address.Phone,
        Address: address.Address,
        PostCode: address.PostCode,
        AddressTypeID: address.AddressTypeID,
        IsDefault: index === 0 ? 1 : 0,
        Area: areaOf(address.CityCode, address.DistrictCode),
      })),
  }),
)

const ownAddress = (world: World, caller: Person, id: number) =>
  world.deliveryAddresses.get(id)?.AccountCode === caller.userCode ? id : refuse('地址不存在')

answer('QelApi.CRM.DeliveryAddress.DeliveryAddressAdd', (address, { world, caller, ok }) => {
  world.deliveryAddresses.set(world.next('delivery address', 701), { ...address, AccountCode: caller.userCode })
  return ok(null)
})
// The new address replaces the old one whole, without merging. The ownership check runs before set
// touches the map.
answer('QelApi.CRM.DeliveryAddress.DeliveryAddressUpdate', ({ ID, ...address }, { world, caller, ok }) => {
  world.deliveryAddresses.set(ownAddress(world, caller, ID), { ...address, AccountCode: caller.userCode })
  return ok(null)
})
answer('QelApi.CRM.DeliveryAddress.DeliveryAddressDelete', ({ ID }, { world, caller, ok }) => {
  world.deliveryAddresses.delete(ownAddress(world, caller, ID))
  return ok(null)
})
