import { observable } from 'mobx'

export type Language = 'ZH' | 'EN'

/** That of the dictionary, for a page that writes something else in English but needs none of its texts. */
export const language = observable.box<Language>('ZH')
