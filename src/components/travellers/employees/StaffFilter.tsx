/*
 * Draws the filter panel over the picker from two lists in the shared store, departments and
 * policies, which are requested when the panel mounts. Ticks go straight to the store and come
 * back through it as the checked state, so the panel keeps no state of its own. Confirming then
 * calls `getFilterData`, while cancelling only closes the panel.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { type DepartmentNode, Organization } from '~/components/company/Organization'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Accordion } from '~/components/kit/display/Accordion'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import type { DepartmentBranch } from '~/services/company/departmentTree'
import type { Employee } from './Employee'

interface StaffFilterProps {
  store: Employee
  onClose: () => void
}

/** Narrows the list to departments and to one travel policy. */
export const StaffFilter = observer(({ store, onClose }: StaffFilterProps) => {
  const { departments, policies } = store
  const lists = [departments, policies]
  // The first failure in the order above supplies the message, so if both lists fail, the
  // departments' text is shown. It appears only once neither list is loading: with departments
  // failed and policies still loading, the spinner is drawn. Retrying calls `loadFilter`, the same
  // method that the effect runs.
  const failed = lists.find(({ state }) => state === 'failed')
  // Runs on each opening, since the panel is mounted anew each time. Like any effect, `loadFilter`
  // is called without a receiver and must not return a promise.
  useEffect(store.loadFilter, [store])

  /**
   * The tree of the filter. Only departments for which the user books can be ticked; the others show where these stand.
   */
  const nodesOf = (branches: readonly DepartmentBranch[]): DepartmentNode[] =>
    branches.map((branch) => ({
      ...branch,
      disabled: !store.isInScope(branch),
      subDepartments: nodesOf(branch.subDepartments),
    }))

  return (
    <FloatLayout
      halfPopup
      title="筛选"
      renderFooter={
        <BottomBar>
          <Button kind="second" onClick={onClose}>
            取消
          </Button>
          <Button
            onClick={() => {
              // Closing comes first and nothing is awaited, so the panel does not stay open while
              // the store works on the list.
              onClose()
              store.getFilterData()
            }}
          >
            确定
          </Button>
        </BottomBar>
      }
      onClose={onClose}
    >
      {departments.rows.length > 0 && (
        <Accordion title="所属组织" accordion>
          <Organization
            departments={nodesOf(departments.rows)}
            checked={new Set(store.checkedDepartments)}
            onChange={({ DepartmentCode }) => store.checkDepartment(DepartmentCode)}
          />
        </Accordion>
      )}
      {/* The departments, which come above them, would push them under a finger. */}
      {departments.state !== 'loading' && policies.rows.length > 0 && (
        <Accordion title="差旅政策">
          {policies.rows.map(({ PolicyID, PolicyName }) => (
            <CheckItem
              key={PolicyID}
              position="right"
              transparent
              checked={store.checkedPolicy === PolicyID}
              onChange={() => store.checkPolicy(PolicyID)}
            >
              {PolicyName}
            </CheckItem>
          ))}
        </Accordion>
      )}
      {lists.some(({ state }) => state === 'loading') ? (
        <Loading />
      ) : (
        failed && <FailedState text={failed.message} onRetry={store.loadFilter} />
      )}
    </FloatLayout>
  )
})
