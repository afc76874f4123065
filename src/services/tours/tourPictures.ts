import { settings } from '~/platform/settings'

export const staticPicture = (path: string): string => `${settings.staticImageHost}Content/images/${path}`

export const noPicture = staticPicture('no_image.png')

/** The picture of a product, no wider than so many pixels where a width is given. */
export function productPicture(fileName: string | undefined, width?: 300 | 600): string {
  if (!fileName) return noPicture
  const address = fileName.includes('http') ? fileName : settings.productImageHost + fileName
  return width ? `${address}!/fw/${width}` : address
}
