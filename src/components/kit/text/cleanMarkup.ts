import DOMPurify from 'dompurify'

const tags =
  'a b blockquote br caption center dd del div dl dt em font h1 h2 h3 h4 h5 h6 hr i img li ol p pre s small span ' +
  'strong sub sup table tbody td tfoot th thead tr u ul'

const looks = ['width', 'height', 'color', 'align', 'colspan', 'rowspan']

const purifier = DOMPurify()
purifier.addHook('afterSanitizeAttributes', (node) => {
  if (node.nodeName !== 'A') return
  // A link must not take the place of the client in its own view.
  node.setAttribute('target', '_blank')
  node.setAttribute('rel', 'noopener noreferrer')
})

/**
 * What is left of a text from outside: no scripts, handlers, forms, frames or styles, and no address but the web's.
 * Without `links` their words are plain text.
 */
export const cleanMarkup = (markup: string, links = true): Node =>
  purifier.sanitize(markup, {
    ALLOWED_TAGS: tags.split(' '),
    FORBID_TAGS: links ? [] : ['a'],
    ALLOWED_ATTR: ['href', 'src', 'alt', ...looks],
    ADD_URI_SAFE_ATTR: looks,
    ALLOWED_URI_REGEXP: /^(https?:|tel:|mailto:)/i,
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
    RETURN_DOM_FRAGMENT: true,
  }) ?? new Text()
