import { execFileSync, execSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

/** Brings the packages to what the lock file says; does nothing when they are there. */
export function installPackages() {
  const wanted = Object.entries(JSON.parse(readFileSync('package-lock.json', 'utf8')).packages)
  const isThere = wanted.every(([path, { version, optional }]) => {
    if (!path || optional) return true
    const manifest = `${path}/package.json`
    return existsSync(manifest) && JSON.parse(readFileSync(manifest, 'utf8')).version === version
  })
  if (isThere) return
  console.log('Installing packages …')
  execSync('npm ci --include=dev', { stdio: 'inherit' })
}

const find = (program) => {
  try {
    return execFileSync('sh', ['-c', `command -v ${program}`], { encoding: 'utf8' }).trim()
  } catch {
    return ''
  }
}

/** A browser: CHROMIUM, the preferred or another one on the PATH, or Debian's package when we may install it. */
export function installBrowser(preferred = 'chromium') {
  const known = () =>
    process.env.CHROMIUM || [preferred, 'chromium', 'chromium-browser', 'google-chrome'].map(find).find(Boolean)
  if (!known() && process.getuid?.() === 0 && find('apt-get')) {
    console.log('Installing Chromium …')
    execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit' })
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium', 'chromium-headless-shell', 'fonts-noto-cjk'], {
      stdio: ['ignore', 'ignore', 'inherit'],
    })
  }
  const browser = known()
  if (!browser) {
    console.error('The journeys need Chromium: install it, or name its program in CHROMIUM.')
    process.exit(1)
  }
  return browser
}
