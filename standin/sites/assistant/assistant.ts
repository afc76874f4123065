/** The assistant as the client embeds it: it asks the app to go back, to open a page, or for the position. */
const query = new URLSearchParams(location.search)
const find = <T extends HTMLElement>(selector: string) => document.querySelector(selector) as T
const messages = find('main')
const suggestions = find('nav')
const form = find<HTMLFormElement>('form')

/**
 * `parent` is the window that embeds the page; messages go up as objects, while the replies come
 * back as text and are parsed below.
 */
const tell = (event: string, data: object = {}) => parent.postMessage({ event, data }, '*')

function say(text: string, isOwn = false): void {
  const line = document.createElement('p')
  line.textContent = text
  if (isOwn) line.className = 'own'
  messages.append(line)
  line.scrollIntoView()
}

interface Suggestion {
  label: string
  /** Other words that mean the same. */
  words?: RegExp
  answer: string
  url?: string
  event?: string
}

const orderId = query.get('orderId') ?? ''
const orderUrl = (number: string) =>
  `/packageAccount/pages/orderDetail/orderDetail?orderID=${encodeURIComponent(number)}`
const products: Suggestion[] = [
  { label: '订机票', words: /机票|航班|飞/, answer: '好的，为您打开机票预订。', url: '/pages/flights/index/index' },
  {
    label: '订酒店',
    words: /酒店|住/,
    answer: '好的，为您打开酒店预订。',
    url: '/packageHotel/pages/hotel/index/index',
  },
  {
    label: '订火车票',
    words: /火车|高铁/,
    answer: '好的，为您打开火车票预订。',
    url: '/moduleTrain/pages/train/index/index',
  },
  { label: '我的订单', words: /订单/, answer: '这是您的订单。', url: '/packageAccount/pages/myOrder/myOrder' },
  { label: '我在哪里', words: /哪里|位置|附近/, answer: '正在获取您的位置…', event: 'getLocation' },
]

const teams: Record<string, { title: string; greeting: string; suggestions: Suggestion[] }> = {
  QEL: { title: 'Tovi助手', greeting: '您好，我是Tovi。想去哪里出差？', suggestions: products },
  QEL_Hotel_CheckOut: {
    title: '提前离店',
    greeting: `订单 ${orderId} 需要提前离店吗？`,
    suggestions: [
      { label: '申请提前离店', words: /离店|是|需要/, answer: '申请已转给酒店，确认后会短信通知您。' },
      {
        label: '查看订单',
        answer: '这是您的订单。',
        url: orderUrl(orderId),
      },
    ],
  },
  QEL_Register: {
    title: '注册体验账号',
    greeting: '欢迎！填写公司和联系人，马上就能体验。',
    suggestions: [
      { label: '填写资料', words: /注册|资料/, answer: '好的。', url: '/packageRegiste/pages/registered/index' },
      { label: '已有账号', words: /登录/, answer: '请直接登录。', event: 'navigateBack' },
    ],
  },
  chat: {
    title: '客服',
    greeting: query.get('code') ? '您好，差旅顾问为您服务。' : '未能确认您的身份，请从订单或消息中重新打开。',
    suggestions: [],
  },
}
/**
 * Without a `team` the page is the customer service; a name not in the table gets a bare helper
 * without suggestions.
 */
const team = teams[query.get('team') ?? 'chat'] ?? { title: '助手', greeting: '您好！', suggestions: [] }

/**
 * Speaks first, then sends what the suggestion carries: `url` opens a page, `event` goes out
 * without data; with neither, the answer is all.
 */
function choose({ answer, url, event }: Suggestion): void {
  say(answer)
  if (url) tell('navigateTo', { url })
  if (event) tell(event)
}

function ask(question: string): void {
  say(question, true)
  // The first match in the list wins, so its order matters: among the products, '飞机票和酒店' meets the
  // flight words before the hotel's.
  const meant = team.suggestions.find(({ label, words }) => label === question || words?.test(question))
  // Seven digits in a row beat any suggestion: among the products, '订单1234567' opens that order,
  // though '订单' alone would open the list of orders.
  const [order] = /\d{7}/.exec(question) ?? []
  if (order) choose({ label: order, answer: '这是您的订单。', url: orderUrl(order) })
  else if (meant) choose(meant)
  else say('收到，我们会尽快回复您。')
}

for (const { label } of team.suggestions) {
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = label
  button.addEventListener('click', () => ask(label))
  suggestions.append(button)
}

find('header').hidden = query.get('showNavBar') !== 'true'
find('h1').textContent = team.title
find('header button').addEventListener('click', () => tell('navigateBack'))
form.addEventListener('submit', (event) => {
  event.preventDefault()
  // Read before the reset empties the field; blank input is then ignored.
  const question = String(new FormData(form).get('question')).trim()
  form.reset()
  if (question) ask(question)
})

addEventListener('message', ({ source, data }) => {
  // Only text from the embedding window counts; all else that reaches this listener is dropped.
  if (source !== parent || typeof data !== 'string') return
  const { event, code, coords } = JSON.parse(data)
  if (event !== 'getLocation') return
  say(code === 0 ? `您在东经 ${coords.longitude}，北纬 ${coords.latitude}。` : '没有拿到您的位置。')
})

say(team.greeting)
// Compares the object itself, so a missing `team` counts as chat while the fallback does not.
if (team === teams.chat) {
  // Moves the nodes out of the template; before that the copy button cannot be found, as a
  // document search does not enter templates.
  messages.append(find<HTMLTemplateElement>('template').content)
  const copy = find('main button')
  copy.addEventListener('click', async () => {
    await navigator.clipboard.writeText('sorvik-service')
    copy.textContent = '已复制'
  })
}
const first = query.get('initMessage')
// Runs after the greeting and like a typed question, so it may open a page at once.
if (first) ask(first)
