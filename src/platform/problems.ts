let report: (problem: unknown) => void = () => {}

/** The app names where problems go: the log lies above this layer. */
export function onProblem(listener: typeof report): void {
  report = listener
}

/** Something was thrown and caught: the user goes on, the developers learn of it. */
export const reportProblem = (problem: unknown): void => report(problem)
