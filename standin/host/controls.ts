import { accounts, password, securityCode } from './accounts'

const panel = document.getElementById('controls') as HTMLElement

function element<K extends keyof HTMLElementTagNameMap>(tag: K, text = '', className = ''): HTMLElementTagNameMap[K] {
  const made = document.createElement(tag)
  made.textContent = text
  made.className = className
  return made
}

/** A titled group of the column beside the phone. */
export function group(title: string, ...pieces: HTMLElement[]): void {
  const section = element('section')
  section.append(element('h2', title), ...pieces)
  panel.append(section)
}

export function button(label: string, act: () => unknown): HTMLButtonElement {
  const made = element('button', label)
  made.type = 'button'
  made.addEventListener('click', act)
  return made
}

/** A choice of what the host will answer; `value` reads it when it is asked. */
export function choice<T>(label: string, answers: Record<string, T>): HTMLLabelElement & { value(): T } {
  const select = element('select')
  for (const name of Object.keys(answers)) select.append(new Option(name))
  const made = element('label', label)
  made.append(select)
  return Object.assign(made, { value: () => answers[select.value] as T })
}

/** A line that tells what the client last asked of the host. */
export function note(label: string, text: string): { element: HTMLElement; write(text: string): void } {
  const line = element('p', `${label}：`)
  const value = element('output', text)
  line.append(value)
  return { element: line, write: (next) => value.replaceChildren(next) }
}

// A phone on the local network is no secure context: only the old way to the clipboard is always there.
function copy(text: string): void {
  const field = element('textarea', text)
  panel.append(field)
  field.select()
  document.execCommand('copy')
  field.remove()
}

export function accountRows(): HTMLElement[] {
  const rows = accounts.map(([phone, who]) => {
    const row = element('div', '', 'account')
    const label = button('复制', () => {
      copy(phone)
      label.textContent = '已复制'
      setTimeout(() => label.replaceChildren('复制'), 1500)
    })
    label.setAttribute('aria-label', `复制 ${phone}`)
    row.append(element('strong', phone), label, element('span', who))
    return row
  })
  return [...rows, element('p', `密码 ${password}，验证码 ${securityCode}`)]
}
