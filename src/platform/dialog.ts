import { openLayer } from './layers'
import styles from './overlay.module.css'

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
  /** Only a button ends the dialog; without this the back key and Escape say no. */
  wantsAnswer?: boolean
}

function button(text: string, className = ''): HTMLButtonElement {
  const element = document.createElement('button')
  element.type = 'button'
  element.textContent = text
  element.className = className
  return element
}

/** Asks or tells, and answers whether the user confirmed. The page behind it waits and gets the focus back. */
export function showModal({
  title,
  content,
  confirmText = '确定',
  cancelText = '取消',
  showCancel = true,
  wantsAnswer,
}: ModalOptions): Promise<boolean> {
  return new Promise((resolve) => {
    const layer = document.createElement('div')
    layer.className = styles.backdrop ?? ''
    const dialog = document.createElement('dialog')
    dialog.open = true
    dialog.className = styles.dialog ?? ''
    dialog.setAttribute('aria-modal', 'true')
    dialog.setAttribute('aria-label', title ?? content)
    if (title) {
      const head = document.createElement('h2')
      head.className = styles.title ?? ''
      head.textContent = title
      dialog.append(head)
    }
    const body = document.createElement('div')
    body.className = styles.content ?? ''
    body.textContent = content
    const actions = document.createElement('div')
    actions.className = styles.actions ?? ''
    const answer = (isConfirmed: boolean) => {
      release()
      layer.remove()
      resolve(isConfirmed)
    }
    if (showCancel) {
      const cancel = button(cancelText)
      cancel.addEventListener('click', () => answer(false))
      actions.append(cancel)
    }
    const confirm = button(confirmText, styles.main)
    confirm.dataset.autofocus = ''
    confirm.addEventListener('click', () => answer(true))
    actions.append(confirm)
    dialog.append(body, actions)
    layer.append(dialog)
    document.body.append(layer)
    const release = openLayer(layer, () => wantsAnswer || answer(false))
  })
}

/** Tells something in a dialog with a single button, and waits until it is closed. */
export const showNotice = (content: string, options?: Omit<ModalOptions, 'content' | 'showCancel'>): Promise<boolean> =>
  showModal({ ...options, content, showCancel: false })
