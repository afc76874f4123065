import { showToast } from '~/platform/overlay'
import { isEmail, isMobileOf } from '~/services/core/values/checks'

/** What a row tells its form: spread `form.getField(value)` into the row, and set what differs. */
export interface FieldCheck<Value = unknown> {
  /** The form that checks the row; without one nothing is checked. */
  form?: Form
  value?: Value
  /** An empty value is allowed. */
  optional?: boolean
  /** Refuses what is written wrongly. */
  validator?(value: Value): boolean
  /** What the user reads then, also for an empty value. Without it: the row's label and "为必填项". */
  errorInfo?: string
}

export interface CheckedRow extends FieldCheck {
  label?: string
  placeholder?: string
}

/** A row as its form sees it. */
interface Field {
  element: () => HTMLElement | null
  row: () => CheckedRow
  showFault: (message: string) => void
}

const kinds = {
  phone: { validator: (value: unknown) => !value || isMobileOf(String(value), '86'), errorInfo: '手机号码格式不正确' },
  email: { validator: (value: unknown) => !value || isEmail(String(value)), errorInfo: '邮箱格式不正确' },
}

/**
 * Checks the rows of a page before it is sent. A model or a view keeps one; the rows that were given a field of it
 * register themselves and are checked in the order in which they stand.
 */
export class Form {
  /** The result of the last check. */
  isComplete = false
  readonly #isReadOnly: boolean
  readonly #fields = new Set<Field>()

  constructor(isReadOnly = false) {
    this.#isReadOnly = isReadOnly
  }

  /** What a row needs to be checked and to show its value. */
  getField<Value>(value: Value, kind?: keyof typeof kinds) {
    return { form: this as Form, value, disabled: this.#isReadOnly, ...(kind && kinds[kind]) }
  }

  /** Rows call this by themselves. */
  register(field: Field): () => void {
    this.#fields.add(field)
    return () => {
      this.#fields.delete(field)
    }
  }

  /** Stops at the first fault: says what is wrong and brings the row into sight, ready to be mended. */
  validateFields(callback?: (hasFault: boolean) => void): boolean {
    const fault = this.#inOrder().find((field) => {
      const { value, optional, validator } = field.row()
      const isEmpty = typeof value === 'string' ? !value.trim() : !value
      return validator?.(value) === false || (!optional && isEmpty)
    })
    if (fault) {
      const { errorInfo, label, placeholder } = fault.row()
      this.#pointAt(fault, errorInfo || `${label || placeholder || ''}为必填项`)
    }
    this.isComplete = !fault
    callback?.(!this.isComplete)
    return this.isComplete
  }

  /** For a model that checks its values itself: says what is wrong with the row of this label, as above. */
  readonly refuse = (message: string, label?: string): void => {
    const fault = this.#inOrder().find((field) => label && field.row().label === label)
    if (fault) this.#pointAt(fault, message)
    else showToast({ title: message })
  }

  #pointAt(fault: Field, message: string): void {
    showToast({ title: message })
    fault.showFault(message)
    const element = fault.element()
    // The row is scrolled to the top: the toast stands in the middle, and a keyboard will cover the lower half.
    element?.scrollIntoView()
    element?.querySelector<HTMLElement>('input, textarea, button')?.focus({ preventScroll: true })
  }

  #inOrder(): Field[] {
    return [...this.#fields].sort((one, other) => {
      const [first, second] = [one.element(), other.element()]
      if (!first || !second) return 0
      return first.compareDocumentPosition(second) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1
    })
  }
}
