/** Nothing when the answer fails or takes longer than so many milliseconds. */
export const within = <T>(limit: number, answer: Promise<T>) =>
  new Promise<T | undefined>((resolve) => {
    setTimeout(resolve, limit, undefined)
    answer.then(resolve, () => resolve(undefined))
  })
