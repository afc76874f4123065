const scripts = new Map<string, Promise<void>>()

/** Loads a script of others, once for each view; fails when it does not come, and the next call tries again. */
export function loadScript(address: string): Promise<void> {
  const known = scripts.get(address)
  if (known) return known
  const loading = new Promise<void>((resolve, reject) => {
    const script = document.createElement('script')
    script.src = address
    script.addEventListener('load', () => resolve())
    script.addEventListener('error', () => {
      script.remove()
      scripts.delete(address)
      reject(new Error('脚本加载失败，请稍后重试'))
    })
    document.body.append(script)
  })
  scripts.set(address, loading)
  return loading
}
