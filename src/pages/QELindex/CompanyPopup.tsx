/*
 * A sheet that lists the user's companies and switches to the ticked one. The parent owns the
 * tick: a tap reports the person code through onChoose, and changePerson brings it back.
 */
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { AccountRecord, RelatedCompany } from '~/services/methods/account'
import { changeCompany } from './companyCalls'

interface CompanyPopupProps {
  user: AccountRecord
  companies: readonly RelatedCompany[]
  /** The person code that the user has in the ticked company. */
  changePerson: string
  /**
   * Must lead to a new changePerson, or the tick does not move.
   */
  onChoose: (person: string) => void
  onClose: () => void
}

export default function CompanyPopup({ user, companies, changePerson, onChoose, onClose }: CompanyPopupProps) {
  // The sheet closes first and does not wait for the switch. Confirming the present company only
  // closes it, as changeCompany returns early for the same person.
  function confirm(): void {
    onClose()
    void changeCompany(user, changePerson)
  }
  return (
    <FloatLayout
      defaultPopup
      title="请切换到您的公司"
      renderFooter={
        <BottomBar>
          <Button onClick={confirm}>确定</Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      {companies.map(({ PersonCode, CompanyCName }) => (
        <BlockItem
          key={PersonCode}
          icon="building"
          label={CompanyCName}
          isSelected={PersonCode === changePerson}
          onSelect={() => onChoose(PersonCode)}
        />
      ))}
    </FloatLayout>
  )
}
