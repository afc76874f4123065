import dayjs from 'dayjs'
import 'dayjs/locale/zh-cn'
import { observable, runInAction } from 'mobx'
import { storage } from '~/platform/storage'
import { type Language, language } from '~/services/texts/language'
import { changeTexts } from './changeTexts'
import { formTexts } from './formTexts'
import { fullBookingTexts } from './fullBookingTexts'
import { fullCommonTexts } from './fullCommonTexts'
import { fullFlightTexts } from './fullFlightTexts'
import { fullGeneralTexts } from './fullGeneralTexts'
import { homeTexts } from './homeTexts'
import { hotelTexts } from './hotelTexts'
import { passengerTexts } from './passengerTexts'
import { travelApplicationTexts } from './travelApplicationTexts'

type DisplayRecord = Record<string, unknown>

// Where two packs share a key the later one wins.
const locale = observable(
  {
    lang: 'ZH',
    ...homeTexts,
    ...fullGeneralTexts,
    ...travelApplicationTexts,
    ...fullCommonTexts,
    ...fullFlightTexts,
    ...fullBookingTexts,
    ...passengerTexts,
    ...formTexts,
    ...hotelTexts,
    ...changeTexts,
  },
  undefined,
  { deep: false },
)

export type Dictionary = typeof locale

const languageOf = (texts: Partial<Dictionary>): Language => (texts.lang === 'EN' ? 'EN' : 'ZH')

/**
 * All texts in one dictionary, for code that cannot know beforehand which it needs or that must follow a change of
 * language. A page takes the packs that it shows: it starts faster without the other seven hundred texts.
 */
export const BaseComponent = {
  locale,

  getLocale: (): Dictionary => locale,

  /** Merges other texts into the dictionary: what they lack keeps its text. */
  setLocale(texts: Partial<Dictionary>): void {
    runInAction(() => {
      Object.assign(locale, texts)
      language.set(languageOf(locale))
    })
    dayjs.locale(languageOf(texts) === 'EN' ? 'en' : 'zh-cn')
  },

  /** Merges texts like `setLocale`, as the user's own choice of language. */
  changeLocale(texts: Partial<Dictionary>): void {
    storage.keep('localeLang', languageOf(texts))
    BaseComponent.setLocale(texts)
  },

  /** Turns a backend record to its English side: `NameEn` takes the place of `Name`, at every depth. */
  replaceData(record: object): void {
    for (const key of Object.keys(record)) {
      BaseComponent.setEn(record as DisplayRecord, key)
      const value = (record as DisplayRecord)[key]
      if (typeof value === 'object' && value !== null) BaseComponent.replaceData(value)
    }
  },

  setEn(record: DisplayRecord, key: string): void {
    const plain = key.replace(/En$/, '')
    if (plain !== key && Object.hasOwn(record, plain)) record[plain] = record[key]
  },
}
