/** What a test makes of the next calls of one method ("*" for any). */
export interface Fault {
  method: string
  kind: 'refuse' | 'hang' | 'slow' | 'nonsense' | 'expired' | 'signed-out' | 'offline'
  /** How many calls it lasts; without it until the next `fault` or `reset`. */
  times?: number
  message?: string
  milliseconds?: number
}
