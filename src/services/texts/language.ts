import { observable } from 'mobx'

export type Language = 'ZH' | 'EN'

/** The language of the dictionary, for pages that write something else in English but need none of its texts. */
export const language = observable.box<Language>('ZH')
