/*
 * Tests the shared text dictionary and the translation of records in place. The first test works
 * on one dictionary for the whole module, so its steps build on one another: Chinese at the start,
 * a switch to English, then a partial merge.
 */
import dayjs from 'dayjs'
import { autorun } from 'mobx'
import { expect, test } from 'vitest'
import { englishTexts } from '~/parked/texts/english'
import { language } from '~/services/texts/language'
import { BaseComponent } from './BaseComponent'

test('the dictionary holds every pack, the later text on shared keys, and follows a change of language', () => {
  const texts = BaseComponent.getLocale()
  expect(texts).toMatchObject({ lang: 'ZH', departureDate: '出发日期', noNeed: '所有订单均不需审批 ' })

  const seen: string[] = []
  const stop = autorun(() => seen.push(texts.loading))
  BaseComponent.changeLocale(englishTexts)
  stop()
  expect(seen).toEqual(['加载中...', 'Loading...'])
  expect(dayjs.locale()).toBe('en')
  expect(localStorage.getItem('localeLang')).toBe('"EN"')
  // No English side: the Chinese text stays.
  expect(texts).toMatchObject({ lang: 'EN', youhui_coupon: '使用优惠券', change_refund: '退款完成' })
  // These texts carry no `lang`, so the language is read from the merged dictionary, which still
  // says EN.
  BaseComponent.setLocale({ loading: 'One moment' })
  expect([texts.lang, language.get()]).toEqual(['EN', 'EN'])
})

test('a record turns to its English side at every depth', () => {
  const cities = [
    { Name: '上海', NameEn: 'Shanghai', Airport: { Name: '虹桥', NameEn: 'Hongqiao' } },
    { NameEn: 'Paris' },
  ]
  BaseComponent.replaceData(cities)
  // Paris has no `Name` and gets none: only a key that exists is replaced.
  expect(cities).toEqual([
    { Name: 'Shanghai', NameEn: 'Shanghai', Airport: { Name: 'Hongqiao', NameEn: 'Hongqiao' } },
    { NameEn: 'Paris' },
  ])
})
