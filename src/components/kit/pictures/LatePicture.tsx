import { useDrawn } from '~/components/kit/useDrawn'

interface LatePictureProps {
  src: string
  /** Without it the picture is an ornament. */
  alt?: string
  /** Gives it its size, so that nothing moves when it comes. */
  className?: string
  onError?: () => void
}

/** A picture that nobody waits for: it is fetched once the page has been drawn. */
export function LatePicture({ src, alt = '', className, onError }: LatePictureProps) {
  // An `img` without an address would be drawn as a broken picture: with a frame, a mark and its text.
  if (!useDrawn()) return <span className={className} style={{ display: 'block' }} />
  return <img className={className} src={src} alt={alt} onError={onError} />
}
