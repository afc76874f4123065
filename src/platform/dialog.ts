import styles from './overlay.module.css'

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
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
}: ModalOptions): Promise<boolean> {
  return new Promise((resolve) => {
    const dialog = document.createElement('dialog')
    dialog.className = styles.dialog ?? ''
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
    const confirm = button(confirmText, styles.main)
    if (showCancel) {
      const cancel = button(cancelText)
      cancel.addEventListener('click', () => dialog.close())
      actions.append(cancel)
    }
    let confirmed = false
    confirm.addEventListener('click', () => {
      confirmed = true
      dialog.close()
    })
    actions.append(confirm)
    dialog.append(body, actions)
    dialog.addEventListener('cancel', (event) => {
      // Without a cancel button the dialog wants an answer.
      if (!showCancel) event.preventDefault()
    })
    dialog.addEventListener('close', () => {
      dialog.remove()
      resolve(confirmed)
    })
    document.body.append(dialog)
    dialog.showModal()
    confirm.focus()
  })
}
