import { Iconfont } from '~/components/kit/icons/Iconfont'

interface AtRateProps {
  /** A part of a star lights the whole one. */
  value?: number
  max?: number
  size?: number
}

/** A rating in stars. */
export const AtRate = ({ value = 0, max = 5, size }: AtRateProps) => (
  <span role="img" aria-label={`${value}星`}>
    {Array.from({ length: max }, (_, star) => (
      <Iconfont key={star} icon="star" size={size} color={star < value ? '#FFCA3E' : '#ccc'} />
    ))}
  </span>
)
