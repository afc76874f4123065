/*
 * Puts the filter and the form for a new colleague behind two icon buttons. The filter works on
 * the picker's own store, while the form has a separate one that is created here.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { IconButton } from '~/components/kit/icons/IconButton'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { hasRight } from '~/services/core/session/permissions'
import { ClientManInfo } from './ClientManInfo'
import type { Employee } from './Employee'
import { StaffFilter } from './StaffFilter'

const AddStaff = lazyPopup('新增员工', () => import('./AddStaff'))

interface StaffActionsProps {
  store: Employee
  /** Closes the picker. */
  onClose: () => void
}

/** The buttons at the end of the picker's title bar: the filter, and a new colleague for users who may add one. */
export const StaffActions = observer(({ store, onClose }: StaffActionsProps) => {
  // One value for both popups, so opening one replaces the other; undefined means that neither is
  // drawn.
  const [opened, setOpened] = useState<'filter' | 'newcomer'>()
  // Kept here and not in the form, which unmounts on closing, so the same store is there when the
  // form is opened again.
  const [newcomer] = useState(() => new ClientManInfo())
  const close = () => setOpened(undefined)
  return (
    <>
      <IconButton
        icon="filter"
        label={store.isFiltered ? '筛选，已生效' : '筛选'}
        color={store.isFiltered ? 'var(--coral-strong)' : undefined}
        size={24}
        onClick={() => setOpened('filter')}
      />
      {hasRight('Employee_Add') && (
        <IconButton icon="add-person" label="新增员工" size={24} onClick={() => setOpened('newcomer')} />
      )}
      {opened === 'filter' && <StaffFilter store={store} onClose={close} />}
      {opened === 'newcomer' && <AddStaff store={newcomer} onBack={close} onClose={onClose} />}
    </>
  )
})
