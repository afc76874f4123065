/*
 * Tests AddressBook against a small backend that lives in an array. The helper open builds a store
 * whose read, save and remove work on that array, and hands out the toast titles along with two
 * switches for the answer to a save. Each test loads first, then acts, and compares the chosen
 * address, the rows or the toasts.
 */
import { expect, test } from 'vitest'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { DeliveryAddress } from '~/services/methods/company'
import type { AddressDraft } from '~/services/places/deliveryAddresses'
import { AddressBook } from './AddressBook'

const Area = { ProvinceCode: '110000', ProvinceName: '北京市' }
const address = (ID: number, more: Partial<DeliveryAddress> = {}): DeliveryAddress => ({
  ID,
  Consignee: '李雷',
  Phone: '13800000001',
  Address: `${ID}号`,
  PostCode: '',
  IsDefault: 0,
  Area,
  ...more,
})

function open(...kept: DeliveryAddress[]) {
  const said: string[] = []
  let saved: Reply<null> = answered(null)
  const store = new AddressBook({
    read: async () => answered([...kept]),
    save: async (draft: AddressDraft) => {
      // Email is not kept, so a later read cannot return it. An Email in the chosen address must
      // therefore stem from the draft.
      const { Email: _, ...known } = draft
      // An unknown or missing ID gives -1, and the draft is appended, with the ID 9 if it has
      // none. A known one is replaced where it stands, which keeps the order.
      const place = kept.findIndex(({ ID }) => ID === draft.ID)
      // An unreachable answer still changes the array, as when only the answer gets lost on its
      // way; a refused one leaves it as it was.
      if (saved.ok || saved.failure === 'unreachable')
        kept.splice(place < 0 ? kept.length : place, place < 0 ? 0 : 1, { ...address(9), ...known, ID: draft.ID ?? 9 })
      return saved
    },
    remove: async (ID) => {
      kept.splice(
        kept.findIndex((each) => each.ID === ID),
        1,
      )
      return answered(null)
    },
    showModal: async () => true,
    showToast: ({ title }) => void said.push(title),
  })
  // The switches set a variable that save reads when it runs, so they affect the saves that
  // follow. The titles are the live array and grow with each toast.
  return { store, said, refuse: () => (saved = refused('地址有误')), loseAnswers: () => (saved = unreachable) }
}

// In the second case address 1 comes first but has no area and cannot be used, so 2 is chosen.
test.each([
  ['the default address', [address(1), address(2, { IsDefault: 1 })], 2],
  ['else the first that can be used', [address(1, { Area: undefined }), address(2)], 2],
  ['none where there is none', [], undefined],
])('a form begins with %s', async (_, kept, chosen) => {
  const { store } = open(...kept)
  await store.load()
  expect(store.chosen?.ID).toBe(chosen)
})

test('a new address is taken with all that was typed, a changed one only where it was taken before', async () => {
  const { store, said, refuse } = open(address(1), address(2))
  await store.load()
  const { ID: _, ...draft } = address(0, { Address: '新街' })
  expect(await store.save({ ...draft, Email: 'a@b.cn' })).toBe(true)
  expect(store.chosen).toMatchObject({ ID: 9, Address: '新街', Email: 'a@b.cn' })
  // Address 9 is the chosen one, so changing address 1 must not move the choice.
  await store.save(address(1, { Address: '旧街' }))
  expect(store.chosen?.ID).toBe(9)
  expect(store.addresses.rows.map(({ Address }) => Address)).toEqual(['旧街', '2号', '新街'])
  refuse()
  // The refused save adds no title below and leaves the store usable for the removal that follows.
  expect(await store.save(address(2, { Address: '小巷' }))).toBe(false)
  await store.remove(address(2))
  expect(store.addresses.rows.map(({ ID }) => ID)).toEqual([1, 9])
  expect(said).toEqual(['添加成功', '编辑成功', '删除成功'])
})

test('a new or changed address whose answer is lost is there once', async () => {
  const { store, said, loseAnswers } = open(address(1))
  await store.load()
  loseAnswers()
  const { ID: _, ...draft } = address(0, { Address: '新街' })
  expect(await store.save(draft)).toBe(true)
  // The array holds 9 since the save before, so this replaces it: 1 and 9 make two rows, not
  // three.
  expect(await store.save(address(9, { Address: '旧街' }))).toBe(true)
  expect([store.chosen?.ID, store.addresses.rows.length, said]).toEqual([9, 2, ['添加成功', '编辑成功']])
})
