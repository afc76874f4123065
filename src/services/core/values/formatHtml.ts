const blank = '[ \\t\\r\\n]*'
// Whatever stands between the tags of a text that is markup already is its own affair.
const breaks = new RegExp(`<[^>]*>${blank}|${blank}[\\r\\n]${blank}| {2,}`, 'g')

/** A rule as airlines write it, with breaks where its lines end or blanks set them apart. */
export const formatHtml = (text: string | undefined): string =>
  text?.replace(breaks, (found) => (found.startsWith('<') ? found : '<br/>')) ?? ''

/** A rich text that shows nothing: no words and no picture. */
export const isWhiteSpace = (text: string | undefined): boolean =>
  !text || ['undefined', 'null'].includes(text) || (!/<img/i.test(text) && text.replace(/<[^>]*>/g, '').trim() === '')
