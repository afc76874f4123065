/*
 * Shows the product categories as a slider of picture tiles, with a popup that lists them all as
 * chips. A tap on a tile or chip leads to the product list of that category, except that the tile
 * for all categories opens the popup instead. Inside the popup the entry for all leads to the list
 * without a category.
 */
import { useState } from 'react'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Slider } from '~/components/kit/display/Slider'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { chunks } from '~/services/core/values/lists'
import type { CatalogCategory } from '~/services/methods/travel'
import { ALL_CATEGORIES } from '~/services/tours/commonStore'
import { listPage } from '~/services/tours/sales'
import styles from './catalogue.module.css'

/** The kinds of product, five at a time; the last tile shows all at once. */
export function Categories({ categories }: { categories: CatalogCategory[] }) {
  const [categoryVisible, setCategoryVisible] = useState(false)
  // Kept outside the popup, so the mark survives closing and reopening it. At first it is
  // undefined and no chip is marked.
  const [selectCategory, setSelectCategory] = useState<CatalogCategory>()
  // The entry for all is recognised by identity, not by its ID, so callers must pass on the very
  // objects they were given.
  const goList = (category: CatalogCategory) =>
    navigateTo({ url: listPage({ categoryId: category === ALL_CATEGORIES ? undefined : category.ID }) })

  const tile = (category: CatalogCategory) => (
    <button
      key={category.ID}
      type="button"
      onClick={() => (category === ALL_CATEGORIES ? setCategoryVisible(true) : goList(category))}
    >
      <img loading="lazy" src={`${settings.imageDomain}classify${category.ID}.png`} alt="" />
      <span>{category.CName}</span>
    </button>
  )

  return (
    <>
      <Slider
        label="产品分类"
        marks="dots"
        slides={chunks(categories, 5)}
        renderSlide={(five) => <div className={styles.categories}>{five.map(tile)}</div>}
      />
      {categoryVisible && (
        <PopupPage title="全部分类" onBack={() => setCategoryVisible(false)}>
          <Cards>
            <Card>
              <Chips>
                {categories.map((category) => (
                  <Chip
                    key={category.ID}
                    isChosen={category === selectCategory}
                    onClick={() => {
                      // The popup is not closed here; only its back action clears the visible
                      // flag.
                      setSelectCategory(category)
                      goList(category)
                    }}
                  >
                    {category.CName}
                  </Chip>
                ))}
              </Chips>
            </Card>
          </Cards>
        </PopupPage>
      )}
    </>
  )
}
