import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { AddressDraft } from '~/services/places/deliveryAddresses'
import { type AddressBook, addressText } from './AddressBook'
import { AddressEdit } from './AddressEdit'
import { AddressList } from './AddressList'
import styles from './addresses.module.css'

interface AddressItemProps {
  /** The addresses, and the one that the form has taken. */
  store: AddressBook
  isEditing?: boolean
  /** What the delivery costs, in yuan. */
  fee?: number
  /** Asks for the recipient's e-mail address instead of the postcode. */
  withEmail?: boolean
}

/** Rows of a form: how something is delivered, and where to. */
export const AddressItem = observer(({ store, isEditing = true, fee = 20, withEmail }: AddressItemProps) => {
  const [isListOpen, setListOpen] = useState(false)
  const [edited, setEdited] = useState<{ address?: AddressDraft }>()
  const { chosen, addresses } = store
  useEffect(() => {
    if (addresses.state === 'idle') void store.load()
  }, [store])
  return (
    <>
      <InfoItem label="配送方式" value={`快递(${fee}元)`} />
      {chosen || !isEditing || addresses.state === 'failed' ? (
        <InfoItem
          label="配送地址"
          text={chosen && addressText(chosen)}
          placeholder="加载失败，点击重试"
          isEditing={isEditing}
          onClick={() => setListOpen(true)}
        />
      ) : (
        addresses.state !== 'loading' && (
          <button type="button" className={styles.add} onClick={() => setEdited({})}>
            <Iconfont icon="add-address" size={18} />
            新增快递地址
          </button>
        )
      )}
      {!isEditing && (
        <>
          <InfoItem label="收件人姓名" text={chosen?.Consignee} />
          <InfoItem label="收件人手机" text={chosen?.Phone} />
        </>
      )}
      {isListOpen && (
        <AddressList
          store={store}
          onBack={() => setListOpen(false)}
          // The chosen address is edited as the form holds it: some of its fields are stored nowhere else.
          onEdit={(address) => setEdited({ address: address && address.ID === chosen?.ID ? chosen : address })}
          onSelect={(address) => {
            setListOpen(false)
            store.choose(address)
          }}
        />
      )}
      {edited && (
        <AddressEdit
          value={edited.address}
          withEmail={withEmail}
          onBack={() => setEdited(undefined)}
          onChange={async (address) => {
            if (!(await store.save(address))) return
            setEdited(undefined)
            if (!address.ID) setListOpen(false)
          }}
        />
      )}
    </>
  )
})
