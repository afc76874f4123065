import { settings } from '~/platform/settings'

interface Size {
  width?: number
  height?: number
}

/** The address at which the image host cuts a picture to a size. */
export function convertImgUri(address: string, { width, height }: Size = { width: 780, height: 520 }): string {
  return `${address}?imageView2${width ? `/1/w/${width}` : ''}${height ? `/h/${height}` : ''}/format/jpg`
}

const isWhole = (address: string) => address.startsWith('http')

/** A bare path lies on the host of the hotel pictures. */
export const onHotelHost = (address: string): string => (isWhole(address) ? address : settings.hotelImageHost + address)

/** The picture of a room. */
export const getImageURL = (address: string, size?: Size): string =>
  isWhole(address) ? convertImgUri(address, size) : onHotelHost(address)

/** The picture at the top of a hotel's page; empty without one. */
export const hotelLogo = (address: string | undefined): string =>
  address ? getImageURL(address) + (isWhole(address) ? '' : '!150x110') : ''
