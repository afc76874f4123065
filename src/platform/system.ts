/** The phone's operating system; nothing in a browser elsewhere. */
export const systemName = (): 'AndroidOS' | 'iOS' | undefined => {
  const { userAgent } = navigator
  if (userAgent.includes('Android')) return 'AndroidOS'
  return /iPhone|iPad|iPod/.test(userAgent) ? 'iOS' : undefined
}

export const getWindowWidth = (): number => innerWidth
export const deviceHeight = (): number => innerHeight

/** Pixels that the host leaves to the status bar and below the page, whatever the device. */
export const getStatusBarHeight = (): number => 44
export const getsafeAreaBottom = (): number => 0

const ratios = [
  [1024, 2.715],
  [834, 2.215],
  [768, 2],
  [480, 1.262],
  [414, 2 / 1.81],
  [411, 2 / 1.88],
  [375, 1],
] as const

/** How much larger than on a phone of 375 pixels things are drawn, in steps. Layouts take `units`, which has none. */
export const getRatio = (): number => ratios.find(([from]) => getWindowWidth() >= from)?.[1] ?? 2 / 2.114
