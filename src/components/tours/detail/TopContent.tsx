import { type ReactNode, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Slider } from '~/components/kit/display/Slider'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { StarGrade } from '~/components/tours/StarGrade'
import type { ProductDetail } from '~/services/methods/travel'
import { noPicture, productPicture } from '~/services/tours/tourPictures'
import styles from './TopContent.module.css'

const PreviewImage = lazyPopup('全部图片', async () => ({
  default: (await import('~/components/kit/pictures/PreviewImage')).PreviewImage,
}))

interface TopContentProps {
  product: ProductDetail
  /** Drawn at the upper edge of the card: tells that a sale runs or will begin. */
  banner?: ReactNode
  /** Drawn in the card, under the name. */
  children?: ReactNode
}

/** The head of a product: its films and pictures, where it leads, and a card with its name. */
export function TopContent({ product, banner, children }: TopContentProps) {
  const [imageVisible, setImageVisible] = useState(false)
  const pictures = product.ProductImages ?? []
  const slides: { FileName: string; URL?: string }[] = [...(product.ProductVideos ?? []), ...pictures]

  function slide({ FileName, URL }: (typeof slides)[number], isCurrent: boolean) {
    const still = productPicture(FileName, 600)
    // Web views play a film by themselves only without its sound.
    if (URL && isCurrent)
      return <video className={styles.picture} src={URL} poster={still} autoPlay muted controls playsInline />
    return (
      <button type="button" className={styles.slide} aria-label="全部图片" onClick={() => setImageVisible(true)}>
        <img className={styles.picture} loading={isCurrent ? 'eager' : 'lazy'} src={still} alt="" />
      </button>
    )
  }

  return (
    <div>
      {pictures.length > 0 ? (
        <Slider label="产品图片" slides={slides} renderSlide={slide} circular marks="count" />
      ) : (
        <img className={styles.missing} src={noPicture} alt="" />
      )}
      <p className={styles.facts}>
        <span className={styles.destination}>{product.DestnDisplayName && `目的地：${product.DestnDisplayName}`}</span>
        <StarGrade level={product.RecommendLevel} />
      </p>
      <div className={styles.card}>
        {banner}
        <Card>
          <h2 className={styles.name}>{product.Name}</h2>
          {children}
        </Card>
      </div>
      {imageVisible && (
        <PreviewImage
          images={pictures.map(({ FileName }) => productPicture(FileName, 600))}
          onBack={() => setImageVisible(false)}
        />
      )}
    </div>
  )
}
