import type { Handler } from '../server'

export function backend(): Handler {
  return (_, response) => {
    response.setHeader('content-type', 'application/json')
    response.end(JSON.stringify({ Code: -1, Msg: '暂未开放' }))
  }
}
