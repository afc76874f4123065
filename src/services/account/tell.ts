import { showToast } from '~/platform/overlay'

/** A toast of the account pages: it stays for three seconds. */
export const tell = (title: string): void => showToast({ title, duration: 3000 })
