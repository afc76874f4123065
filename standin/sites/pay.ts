/*
 * Shows a payment page for the order, amount and text given in the query, and takes the payment
 * when that page posts back. The form has no action, so it posts to the address it was loaded from
 * and the query arrives again unchanged. A payment that succeeds redirects to the return address;
 * a refused one shows the page again with the reason.
 */
import { pay } from '../backend/rules/orders'
import { Refusal } from '../backend/rules/refuse'
import { settle } from '../backend/rules/settle'
import { fen } from '../backend/values/money'
import { worldOf } from '../backend/worlds'
import { type Handler, send } from '../files'

/**
 * One pass over the text, so the & of a new reference is not replaced again: "<" has code 60 and
 * becomes "&#60;". Quotes count too, because the return address stands inside an attribute.
 */
const plain = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

const page = (order: string, amount: string, text: string, back: string, problem: string) => `<!doctype html>
<html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>收银台</title>
<style>
  body { margin: 0; padding: 60px 16px 24px; font: 16px/1.5 system-ui, sans-serif; color: #1f2733; background: #f5f6f8 }
  main { padding: 32px 16px; border-radius: 12px; text-align: center; background: #fff }
  h1 { margin: 0; font-size: 16px; font-weight: 400 }
  strong { display: block; margin: 8px 0 16px; font-size: 36px }
  p { margin: 4px 0; color: #66707d; overflow-wrap: anywhere }
  p[role] { color: #c8321e }
  button, a { display: block; box-sizing: border-box; width: 100%; margin-top: 16px; padding: 12px; border: 0; border-radius: 24px; font: inherit }
  button { color: #fff; background: #2b6de0 }
  a { color: #2b6de0; text-decoration: none }
</style></head>
<body><main>
  <h1>应付金额</h1><strong>¥${plain(amount)}</strong>
  <p>订单号 ${plain(order)}</p><p>${plain(text)}</p>
  ${problem && `<p role="alert">${plain(problem)}</p>`}
  <form method="post" onsubmit="this.elements[0].disabled = true"><button>确认支付</button></form>
  <a href="${plain(back)}">返回</a>
</main></body></html>`

/** The pay centre: takes exactly what is open of the order and leads back to it. */
export const payCentre: Handler = (request, response) => {
  const { searchParams } = new URL(request.url ?? '/', 'http://pay')
  const asked = (name: string) => searchParams.get(name) ?? ''
  // Only a page of this host may be next.
  const host = request.headers.host ?? ''
  // canParse goes first because new URL throws on an address without a host, such as "/orders";
  // that one falls back to "/". The comparison includes the port.
  const isOurs = URL.canParse(asked('returnurl')) && new URL(asked('returnurl')).host === host
  const back = isOurs ? asked('returnurl') : '/'
  let problem = ''
  if (request.method === 'POST') {
    const world = worldOf(request)
    settle(world)
    try {
      pay(world, asked('OrderId'), fen(asked('PayMoney')))
      // With 303 the browser fetches the next page by GET, so reloading it does not post the
      // payment again.
      response.statusCode = 303
      response.setHeader('location', back)
      return response.end()
    } catch (refusal) {
      // A refusal becomes the message on the page; other errors leave the handler.
      if (!(refusal instanceof Refusal)) throw refusal
      problem = refusal.message
    }
  }
  send(response, '.html', page(asked('OrderId'), asked('PayMoney'), asked('PayText'), back, problem))
}
