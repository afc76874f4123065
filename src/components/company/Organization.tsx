import { useState } from 'react'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { units } from '~/platform/units'
import styles from './Organization.module.css'

export interface DepartmentNode {
  DepartmentCode: string
  NameCn: string
  subDepartments?: readonly DepartmentNode[]
  /** Outside the user's scope: it opens, but cannot be ticked. */
  disabled?: boolean
}

interface OrganizationProps {
  departments: readonly DepartmentNode[]
  /** Codes of the ticked departments. */
  checked: { has(code: string): boolean }
  /** A department was tapped: the owner ticks or unticks it. */
  onChange: (department: DepartmentNode) => void
}

/** Codes of the departments under which something is ticked. */
const aboveTicks = ({ departments, checked }: Pick<OrganizationProps, 'departments' | 'checked'>): string[] =>
  departments.flatMap(({ DepartmentCode, subDepartments = [] }) => {
    const below = aboveTicks({ departments: subDepartments, checked })
    const hasTick = below.length > 0 || subDepartments.some((each) => checked.has(each.DepartmentCode))
    return hasTick ? [DepartmentCode, ...below] : []
  })

/** The tree of departments, to tick any number of them. */
export function Organization(props: OrganizationProps) {
  // A single top department is open at first, and so are all above a tick: no tick stays hidden.
  const [opened, setOpened] = useState<ReadonlySet<string>>(() => {
    const [top, ...others] = props.departments
    return new Set([...(top && others.length === 0 ? [top.DepartmentCode] : []), ...aboveTicks(props)])
  })

  function toggle(code: string): void {
    const next = new Set(opened)
    if (!next.delete(code)) next.add(code)
    setOpened(next)
  }

  return <Level {...props} depth={0} opened={opened} onToggle={toggle} />
}

interface LevelProps extends OrganizationProps {
  depth: number
  opened: ReadonlySet<string>
  onToggle: (code: string) => void
}

function Level({ departments, depth, ...tree }: LevelProps) {
  const { checked, onChange, opened, onToggle } = tree
  return departments.map((department) => {
    const { DepartmentCode, NameCn, subDepartments = [], disabled } = department
    const isOpen = opened.has(DepartmentCode)
    return (
      <div key={DepartmentCode}>
        <CheckItem
          position="right"
          transparent
          checked={checked.has(DepartmentCode)}
          disabled={disabled}
          onChange={() => onChange(department)}
        >
          <span className={styles.name} style={{ marginLeft: units(depth * 40) }}>
            {subDepartments.length > 0 ? (
              <button
                type="button"
                className={styles.name}
                aria-expanded={isOpen}
                onClick={() => onToggle(DepartmentCode)}
              >
                {NameCn}
                <Iconfont icon={isOpen ? 'arrow-up' : 'arrow-down'} className={styles.arrow} />
              </button>
            ) : (
              NameCn
            )}
          </span>
        </CheckItem>
        {isOpen && <Level {...tree} departments={subDepartments} depth={depth + 1} />}
      </div>
    )
  })
}
