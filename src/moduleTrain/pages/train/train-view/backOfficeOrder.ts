import { settings } from '~/platform/settings'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { userStore } from '~/services/trains/userStore'

/**
 * The back office takes its callback address unencoded, so no part of it may hold a character with a meaning in
 * addresses.
 */
const isPlain = (value: string) => /^[\w.-]+$/.test(value)

/** The address that signs the user in at the back office and shows an order there. */
export async function backOfficeOrder(
  { orderId: OrderId = '', bookerID: BookerID = '' }: { orderId?: string; bookerID?: string },
  getToken = userStore.getToken,
): Promise<Reply<string>> {
  if (!isPlain(OrderId) || !isPlain(BookerID)) return refused('未找到该订单')
  const token = await getToken()
  if (!token) return refused('登录凭证获取失败，请重试')
  const office = settings.backOfficeUrl
  const callback = `${office}/account/orderDetail?info=${JSON.stringify({ OrderId, BookerID })}`
  return answered(`${office}/?access_token=${encodeURIComponent(token)}&callbackurl=${callback}`)
}
