import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { CatalogProductQuery, ProductListItem } from '~/services/methods/travel'
import { catalogOwner, TourInfo } from './tours'

/** Products in ordinary sale: the most recommended first, then the newest. */
export const product_fetch = async (query: CatalogProductQuery): Promise<Reply<ProductListItem[]>> =>
  mapReply(
    await TourInfo.getProducts({ ...catalogOwner(), ...query, OrderBy: 'RecommendLevel Desc,CreateDate Desc' }),
    ({ ProductLists }) => ProductLists ?? [],
  )
