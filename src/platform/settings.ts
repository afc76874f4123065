import type { Settings } from '../../settings.config'

declare const __SETTINGS__: Settings

/** Hosts, keys, codes and names of this deployment, fixed when the bundle is built. */
export const settings: Settings = __SETTINGS__
