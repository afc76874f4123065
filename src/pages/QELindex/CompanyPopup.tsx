import { observer } from 'mobx-react-lite'
import { Button } from '~/components/buttons/Button'
import { BottomBar } from '~/components/chrome/BottomBar'
import { BlockItem } from '~/components/forms/BlockItem'
import { FloatLayout } from '~/components/popups/FloatLayout'
import type { CompanySwitch } from './CompanySwitch'

export default observer(function CompanyPopup({ companySwitch }: { companySwitch: CompanySwitch }) {
  const { companies, changePerson, choose, confirm, close } = companySwitch
  return (
    <FloatLayout
      defaultPopup
      title="请切换到您的公司"
      renderFooter={
        <BottomBar>
          <Button onClick={confirm}>确定</Button>
        </BottomBar>
      }
      onClose={close}
    >
      {companies.map((company) => (
        <BlockItem
          key={company.PersonCode}
          icon="building"
          label={company.CompanyCName}
          isSelected={company.PersonCode === changePerson}
          onSelect={() => choose(company)}
        />
      ))}
    </FloatLayout>
  )
})
