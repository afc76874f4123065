export interface OtherRequestOption {
  value: number
  label: string
  des?: string
  checked: boolean
}

/** The wishes that an order's remark can pass on to the hotel, in the words and spelling that the order system knows. */
export const otherRequests: readonly OtherRequestOption[] = [
  { label: '禁烟/No-Smoking' },
  { label: '吸烟/Smoking-Room' },
  { label: '蜜月布置/Honeymoon' },
  { label: '高层楼/Higher-Floor' },
  { label: '提前入住/Early-Arrival' },
  { label: '晚点入住/Late Arriva', des: '晚到请务必申明，以免酒店无法正常保留房间，造成客人无法入住' },
  { label: '原房续住/Extened stay in original room' },
  { label: '请提供内部相通的房间/Connecting rooms' },
  { label: '加婴儿床/Baby Cot', des: '酒店可能会另外收取加床费用' },
].map((request, value) => ({ ...request, value, checked: false }))
