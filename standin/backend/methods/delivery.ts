import type { DeliveryAddress } from '~/services/methods/company'
import { answer, refuse } from '../answer'
import { table } from '../tables'
import type { Person, World } from '../world'

function areaOf(city: string, district: string): DeliveryAddress['Area'] {
  const row = table('regions').find(({ city_code }) => city_code === city)
  const area = row?.areas.split(',').find((text) => text.startsWith(district))
  return row && area
    ? {
        ProvinceCode: `${city.slice(0, 2)}0000`,
        ProvinceName: row.province,
        CityCode: city,
        CityName: row.city,
        DistrictCode: district,
        DistrictName: area.slice(district.length),
      }
    : undefined
}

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
answer('QelApi.CRM.DeliveryAddress.DeliveryAddressUpdate', ({ ID, ...address }, { world, caller, ok }) => {
  world.deliveryAddresses.set(ownAddress(world, caller, ID), { ...address, AccountCode: caller.userCode })
  return ok(null)
})
answer('QelApi.CRM.DeliveryAddress.DeliveryAddressDelete', ({ ID }, { world, caller, ok }) => {
  world.deliveryAddresses.delete(ownAddress(world, caller, ID))
  return ok(null)
})
