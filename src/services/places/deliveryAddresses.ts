import { facade } from '~/services/core/backend/facade'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { DeliveryAddress } from '~/services/methods/company'

const calls = facade({
  get: 'QelApi.CRM.DeliveryAddress.DeliveryAddressGet',
  add: 'QelApi.CRM.DeliveryAddress.DeliveryAddressAdd',
  update: 'QelApi.CRM.DeliveryAddress.DeliveryAddressUpdate',
  remove: 'QelApi.CRM.DeliveryAddress.DeliveryAddressDelete',
})

/** An address as a form holds it: a new one has no id. */
export interface AddressDraft extends Omit<DeliveryAddress, 'ID' | 'IsDefault'> {
  ID?: number
  /** The e-mail address belongs to the form alone and is not kept. */
  Email?: string
}

const account = () => AccountInfo.getUserInfo()?.Account ?? ''

/** Where the signed-in user has papers sent to. */
export const deliveryAddresses = {
  async read(): Promise<Reply<DeliveryAddress[]>> {
    return mapReply(
      await calls.get({ AccountCode: account() }),
      ({ DeliveryAddressDetails }) => DeliveryAddressDetails ?? [],
    )
  },

  save({ ID, Area, Consignee, Phone, Address, PostCode, AddressTypeID }: AddressDraft): Promise<Reply<null>> {
    const { CityCode = '', DistrictCode = '' } = Area ?? {}
    const asked = { Consignee, Phone, Address, PostCode, AddressTypeID, CityCode, DistrictCode, AccountCode: account() }
    return ID ? calls.update({ ...asked, ID }) : calls.add(asked)
  },

  remove: (ID: number): Promise<Reply<null>> => calls.remove({ ID }),
}
