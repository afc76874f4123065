import { useDrawn } from '~/components/useDrawn'
import { settings } from '~/platform/settings'

/** The ornament above a registration form. It holds its place and is fetched once the form has been drawn. */
export function TopPicture({ file, className }: { file: string; className?: string }) {
  return <img className={className} src={useDrawn() ? settings.imageDomain + file : undefined} alt="" />
}
