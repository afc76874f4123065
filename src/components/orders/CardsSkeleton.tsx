import { Skeleton } from '~/components/kit/lists/Skeleton'

/** Cards of orders or journeys that are on their way. */
export const CardsSkeleton = () => (
  <>
    {[1, 2, 3].map((card) => (
      <Skeleton key={card} lines={5} avatar={false} action={false} />
    ))}
  </>
)
