import { untracked } from 'mobx'
import { useState } from 'react'

/**
 * The model of a page, made once. `ask` sends its first questions: at once, before anything is drawn, so that their
 * answers are on their way while the page is put on the screen. An effect would send them only after that.
 */
export function useModel<Model>(make: () => Model, ask?: (model: Model) => unknown): Model {
  // What only the first questions read is nothing that the page would have to be drawn anew for.
  const [model] = useState(() =>
    untracked(() => {
      const made = make()
      ask?.(made)
      return made
    }),
  )
  return model
}
