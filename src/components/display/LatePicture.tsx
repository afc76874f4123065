import { useDrawn } from '~/components/useDrawn'

interface LatePictureProps {
  src: string
  /** Without it the picture is an ornament. */
  alt?: string
  /** Gives it its size, so that nothing moves when it comes. */
  className?: string
  onError?: () => void
}

/** A picture that nobody waits for: it is fetched once the page has been drawn. */
export function LatePicture({ src, alt = '', ...rest }: LatePictureProps) {
  return <img {...rest} src={useDrawn() ? src : undefined} alt={alt} />
}
