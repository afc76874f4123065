/** Words for the developer's console; a release says nothing there. */
export const debug: (...words: unknown[]) => void =
  process.env.NODE_ENV === 'development' ? console.debug.bind(console) : () => {}
