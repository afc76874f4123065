/*
 * Draws what the brand of a fare offers: the benefit names with a check mark, the brand's own name
 * and its service icons. Tapping the icons opens a dialog with the brand's texts, so these can be
 * reached only where there are icons. With neither a brand nor a benefit name nothing is drawn.
 */
import { useState } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AtModal } from '~/components/kit/popups/AtModal'
import { Opener } from '~/components/kit/popups/Opener'
import { settings } from '~/platform/settings'
import type { FareBrand } from '~/services/methods/flights'
import styles from './Brand.module.css'

interface BrandProps {
  brand?: FareBrand | null
  /** The brands of all flights. */
  benefits?: readonly FareBrand[]
}

/** What the airline's brand of a fare brings with it. */
export function Brand({ brand, benefits = [] }: BrandProps) {
  const [isOpen, setOpen] = useState(false)
  // Several flights can share a brand, so the set keeps each name once, which the React keys below
  // rely on as well. Missing names are dropped: X, X and null leave just X.
  const names = [...new Set(benefits.map(({ BrandCName }) => BrandCName))].filter(Boolean)
  if (!brand && names.length === 0) return null
  // Only the first icon has an alternative text, so the row of icons is announced once and not
  // icon by icon.
  return (
    <div className={styles.brand}>
      {names.map((name) => (
        <span key={name} className={styles.benefit}>
          <Iconfont icon="check" />
          {name}
        </span>
      ))}
      {brand?.BrandName}
      {brand?.BrandIcons && brand.BrandIcons.length > 0 && (
        <Opener className={styles.services} onOpen={() => setOpen(true)}>
          {brand.BrandIcons.map((code, place) => (
            <img
              loading="lazy"
              key={code}
              src={`${settings.staticImageHost}Content/images/BrandIcon/${code}.png`}
              alt={place === 0 ? '品牌服务' : ''}
            />
          ))}
          <Iconfont icon="more-right" />
        </Opener>
      )}
      {isOpen && (
        <AtModal title="品牌服务" showClose showAction={false} onClose={() => setOpen(false)}>
          {brand?.BrandTexts?.map((text) => (
            <p key={text}>{text}</p>
          ))}
        </AtModal>
      )}
    </div>
  )
}
