import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import type { InsuranceChoice } from './insuranceLines'

/** The names of the insurances that the booking pays for, also when their offers cannot be read again. */
export const BoughtInsurance = ({ choice }: { choice: readonly InsuranceChoice[] | null | undefined }) =>
  choice?.length ? (
    <Card rows>
      <InfoItem label="保险" text={[...new Set(choice.map(({ ProductName }) => ProductName))].join('、')} />
    </Card>
  ) : null
