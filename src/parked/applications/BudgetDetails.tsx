/*
 * Lists the lines of a budget with their total and, while editing, lets them be added, changed or
 * removed. The lines belong to the caller: each edit hands the result of a `budget` helper to
 * `onChange`, and the new rows come back as props. The component itself only remembers what is
 * being edited, which is also what opens `ExpenseSelect`.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { AtSwipeAction } from '~/components/kit/lists/AtSwipeAction'
import { expenseCategory } from '~/parked/expense/expenseCategories'
import { showModal } from '~/platform/dialog'
import type { ExpenseCategoryDetail } from '~/services/methods/applications'
import styles from './BudgetDetails.module.css'
import { addLine, budgetTotal, changeLine, removeLine, shownLines } from './budget'
import { ExpenseSelect } from './ExpenseSelect'

interface BudgetDetailsProps {
  isEditing?: boolean
  expenseCategoryDetails: readonly ExpenseCategoryDetail[]
  onChange: (lines: ExpenseCategoryDetail[]) => void
}

/** The budget of an application, line by line. */
export function BudgetDetails({ isEditing = false, expenseCategoryDetails: lines, onChange }: BudgetDetailsProps) {
  // Undefined means that no dialog is open, 'new' that a line is being added, and a line that this
  // one is being changed.
  const [edited, setEdited] = useState<ExpenseCategoryDetail | 'new'>()
  // For drawing only. The total and the edits work on the full `lines`, so that a line left out of
  // the rows is not lost from what the caller gets.
  const shown = shownLines(lines)

  async function remove(line: ExpenseCategoryDetail): Promise<void> {
    // Nothing changes unless the question is confirmed.
    if (await showModal({ title: '移除', content: '确定要移除该预算吗？' })) onChange(removeLine(lines, line))
  }

  return (
    <Card title="预算明细" text={shown.length > 0 && `总额: CNY ${budgetTotal(lines)}`}>
      {shown.map((line, index) => {
        const { icon, color } = expenseCategory(line.ExpenseCategoryCode)
        const content = (
          <>
            <Iconfont icon={icon as IconSource} color={color} size={20} />
            <span className={styles.name}>{line.ExpenseCategoryCName}</span>
            <span>CNY {line.Amount}</span>
          </>
        )
        // Outside editing the swipe is disabled and the row is a plain `div`, so the list can only
        // be read.
        return (
          <AtSwipeAction key={index} disabled={!isEditing} onDelete={() => void remove(line)}>
            {isEditing ? (
              <button type="button" className={styles.line} onClick={() => setEdited(line)}>
                {content}
                <Arrow />
              </button>
            ) : (
              <div className={styles.line}>{content}</div>
            )}
          </AtSwipeAction>
        )
      })}
      {isEditing && (
        <Button kind="link" className={styles.add} onClick={() => setEdited('new')}>
          <Iconfont icon="add" />
          添加预算
        </Button>
      )}
      {edited && (
        <ExpenseSelect
          value={edited === 'new' ? undefined : edited}
          onBack={() => setEdited(undefined)}
          onChange={(entry) => {
            // Closing first does no harm to the next line: `edited` keeps the value of this render
            // until the component is drawn again.
            setEdited(undefined)
            onChange(edited === 'new' ? addLine(lines, entry) : changeLine(lines, edited, entry))
          }}
        />
      )}
    </Card>
  )
}
