/**
 * Everything that differs between deployments: hosts, keys, codes, names.
 * Each entry holds its development value, which points at the local stand-ins. A release takes every value from the
 * environment, under "QEL_" and the entry's name in capitals: `backendUrl` is QEL_BACKEND_URL. Lists are comma separated.
 */
const development = {
  /** Base address of the main backend, ends with "/". */
  backendUrl: '/backend/',
  /** Pictures of the app and of the expense pages: folders, end with "/". */
  imageDomain: '/sites/pictures/',
  costImageDomain: '/sites/pictures/cost/',
  /** Bearer of the RSA public key (PEM, SubjectPublicKeyInfo) that encrypts the login password. */
  passwordPublicKey: `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEA
-----END PUBLIC KEY-----`,
}

export type Settings = typeof development

const variable = (name: string) => `QEL_${name.replace(/[A-Z]/g, (letter) => `_${letter}`).toUpperCase()}`

/** A release refuses to be built with a development value; `DEPLOYMENT=demo` builds one for the stand-ins. */
export function readSettings(environment: Record<string, string | undefined>, isRelease = false): Settings {
  const names = Object.keys(development) as (keyof Settings)[]
  const missing = names.filter((name) => environment[variable(name)] === undefined)
  if (isRelease && environment.DEPLOYMENT !== 'demo' && missing.length > 0) {
    throw new Error(`A release needs its own settings. Missing: ${missing.map(variable).join(', ')}`)
  }
  const settings: Record<string, unknown> = {}
  for (const name of names) {
    const given = environment[variable(name)]
    const standard: unknown = development[name]
    settings[name] =
      given === undefined
        ? standard
        : Array.isArray(standard)
          ? given.split(',').filter(Boolean)
          : typeof standard === 'number'
            ? Number(given)
            : given
  }
  return settings as Settings
}
