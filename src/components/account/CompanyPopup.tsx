import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { changeCompany } from '~/services/account/changeCompany'
import type { AccountRecord, RelatedCompany } from '~/services/methods/account'

interface CompanyPopupProps {
  user: AccountRecord
  companies: readonly RelatedCompany[]
  /** The person code in the ticked company. The page keeps it: the tick stays when this is opened again. */
  changePerson: string
  onMark: (person: string) => void
  onClose: () => void
}

/** Users choose in which of their companies they go on; the home page follows. */
export default function CompanyPopup({ user, companies, changePerson, onMark, onClose }: CompanyPopupProps) {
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
          onSelect={() => onMark(PersonCode)}
        />
      ))}
    </FloatLayout>
  )
}
