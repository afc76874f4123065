/** The phone's operating system; nothing in a browser elsewhere. */
export const systemName = (): 'AndroidOS' | 'iOS' | undefined => {
  const { userAgent } = navigator
  if (userAgent.includes('Android')) return 'AndroidOS'
  return /iPhone|iPad|iPod/.test(userAgent) ? 'iOS' : undefined
}
