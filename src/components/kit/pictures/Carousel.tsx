import '~/components/kit/controls.css'
import Swiper from 'antd-mobile/es/components/swiper'
import type { ReactNode } from 'react'

interface CarouselProps {
  /** The slides turn by themselves. */
  autoplay?: boolean
  /** Gives the height. */
  className?: string
  /** One for each slide. */
  children: readonly ReactNode[]
}

/** Slides to swipe through in a circle, with a dot for each. */
export function Carousel({ autoplay, className, children }: CarouselProps) {
  const isSingle = children.length < 2
  return (
    <div className={className}>
      <Swiper
        style={{ '--height': '100%' }}
        loop={!isSingle}
        autoplay={autoplay}
        allowTouchMove={!isSingle}
        indicator={isSingle ? false : undefined}
        indicatorProps={{ color: 'white' }}
      >
        {children.map((slide, index) => (
          <Swiper.Item key={index}>{slide}</Swiper.Item>
        ))}
      </Swiper>
    </div>
  )
}
