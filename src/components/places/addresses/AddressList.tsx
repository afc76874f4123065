import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { DeliveryAddress } from '~/services/methods/company'
import type { AddressBook } from './AddressBook'
import styles from './addresses.module.css'
import { areaText } from './regions'

interface AddressListProps {
  store: AddressBook
  onBack: () => void
  /** Opens the editor: for this address, or for a new one. */
  onEdit: (address?: DeliveryAddress) => void
  onSelect: (address: DeliveryAddress) => void
}

/** The user's delivery addresses, to choose one and to keep them in order; drawn while it is open. */
export const AddressList = observer(({ store, onBack, onEdit, onSelect }: AddressListProps) => {
  useEffect(() => void store.load(), [store])
  return (
    <PopupPage
      title="地址列表"
      onBack={onBack}
      rightContent={<IconButton icon="add" label="新增地址" onClick={() => onEdit()} />}
      className={styles.list}
    >
      <AskedListView
        list={store.addresses}
        renderRow={(address) => (
          <CheckItem
            wide
            checked={address.ID === store.chosen?.ID}
            // Nothing can be sent to an address without its area: it has to be edited first.
            disabled={!address.Area}
            actions={
              <>
                <IconButton icon="edit" label={`编辑${address.Consignee}的地址`} onClick={() => onEdit(address)} />
                <IconButton
                  icon="delete"
                  label={`删除${address.Consignee}的地址`}
                  onClick={() => void store.remove(address)}
                />
              </>
            }
            onChange={() => onSelect(address)}
          >
            <p className={styles.name}>
              {address.Consignee} <span>{address.Phone}</span>
            </p>
            <p className={styles.place}>
              {areaText(address.Area)}
              {address.Address}
            </p>
          </CheckItem>
        )}
        renderEmpty={<NoData text="还没有收件地址" />}
      />
    </PopupPage>
  )
})
