/*
 * Shows the parked pickers for a business trip, from department and project to staff, budget and
 * bank accounts. Each picker reports its choice to a state of the component, which passes it back
 * as the value to display. The staff picker and the list of company accounts are mounted only
 * while their flags are set. The whole component is wrapped in the expense session before it is
 * exported, as its parts choose from company data.
 */
import { useState } from 'react'
import { withExpenseSession } from '~/components/expense/withExpenseSession'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import type { ExpenseCategoryDetail } from '~/services/methods/applications'
import type { ReceivingAccount as Account, ExpenseDepartment } from '~/services/methods/expense'
import { BudgetDetails } from '../../src/parked/applications/BudgetDetails'
import { DepartItem } from '../../src/parked/applications/DepartItem'
import { InvoiceItem } from '../../src/parked/applications/InvoiceItem'
import { ItineraryOrder } from '../../src/parked/applications/ItineraryOrder'
import { ProjectItem } from '../../src/parked/applications/ProjectItem'
import { Staff } from '../../src/parked/applications/Staff'
import { BankAccount } from '../../src/parked/expense/BankAccount'
import { BankList } from '../../src/parked/expense/BankList'
import { application } from './frame/application'
import { Row, Sample } from './frame/Sample'

/** What is chosen from belongs to the company of whoever is signed in. */
function BusinessTrip() {
  // The department is kept as a whole record because its field takes one back, and so is the bank
  // account further down; for project and invoice the name alone is kept.
  const [department, setDepartment] = useState<ExpenseDepartment>()
  const [project, setProject] = useState('')
  const [headline, setHeadline] = useState('')
  // Holds the caption of the button, not the people themselves. Two chosen names are joined by the
  // Chinese list comma; if nobody is chosen, the join gives an empty text and the caption falls
  // back to the initial prompt.
  const [people, setPeople] = useState('员工选择')
  // Choosing people does not reset this flag; only onBack closes the picker. Closing unmounts it,
  // so it starts with fresh component state when opened again.
  const [isStaffOpen, setStaffOpen] = useState(false)
  // Starts as an empty list, not undefined; BudgetDetails hands back a new list, which replaces
  // this one whole.
  const [budget, setBudget] = useState<ExpenseCategoryDetail[]>([])
  const [isUpkeepOpen, setUpkeepOpen] = useState(false)
  const [account, setAccount] = useState<Account>()
  return (
    <>
      <Sample name="DepartItem, ProjectItem, InvoiceItem" bare>
        <Card rows>
          <DepartItem label="部门" value={department} onChange={setDepartment} />
          <ProjectItem value={project} onChange={({ Name }) => setProject(Name)} />
          <InvoiceItem value={headline} onChange={({ HeadlineCompanyName }) => setHeadline(HeadlineCompanyName)} />
        </Card>
      </Sample>
      <Sample name="Staff">
        <Row>
          <Button kind="row-second" onClick={() => setStaffOpen(true)}>
            {people}
          </Button>
        </Row>
        {isStaffOpen && (
          <Staff
            onBack={() => setStaffOpen(false)}
            onChange={(chosen) => setPeople(chosen.map(({ PersonName }) => PersonName).join('、') || '员工选择')}
          />
        )}
      </Sample>
      <Sample name="BudgetDetails" bare>
        <BudgetDetails isEditing expenseCategoryDetails={budget} onChange={setBudget} />
      </Sample>
      <Sample name="BankAccount" bare>
        <BankAccount isEditing bankAccountType="ReceivingPrivate" value={account} onChange={setAccount} />
      </Sample>
      <Sample name="BankList: the accounts of a company, to be changed">
        <Row>
          <Button kind="row-second" onClick={() => setUpkeepOpen(true)}>
            单位账户
          </Button>
        </Row>
        {isUpkeepOpen && (
          <BankList
            mode="edit"
            bankAccountType="ReceivingPublic"
            businessCompany={{ companyCode: 'S01', companyName: '澄砚会务服务有限公司' }}
            onBack={() => setUpkeepOpen(false)}
          />
        )}
      </Sample>
      <Sample name="ItineraryOrder" bare>
        <Cards>
          <ItineraryOrder detail={application} />
        </Cards>
      </Sample>
    </>
  )
}

/**
 * Wrapped here, once on loading: wrapping during a render would create a new component type each
 * time and lose the state above.
 */
export default withExpenseSession(BusinessTrip)
