import { showToast } from '~/platform/overlay'

/** What the account pages say stands for three seconds. */
export const tell = (title: string): void => showToast({ title, duration: 3000 })
