import type { AccountMethods } from './account'

/**
 * Every backend method: its name, what it is asked and what it answers. Client and stand-in backend are both checked
 * against it. One file for each business area; a method that changes nothing but `Code` answers `null`.
 */
export interface BackendMethods extends AccountMethods {}

export type MethodName = keyof BackendMethods
export type RequestOf<M extends MethodName> = BackendMethods[M]['request']
export type ResultOf<M extends MethodName> = BackendMethods[M]['result']
