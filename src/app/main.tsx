import { onProblem, reportProblem } from '~/platform/problems'
import './olderWebViews'
import './tokens.css'
import { debug } from '~/platform/debug'
import { currentPage } from '~/platform/navigation'
import { installBridge } from './bridge'
import { keepFieldInSight } from './fieldInSight'
import { startRouter } from './router'
import { keepTypeSize } from './typeSize'

// The log's code is fetched only when there is something to report, and a page reports few: one odd field can fail in every row.
let reports = 0
onProblem((problem) => {
  debug(problem)
  if (++reports > 3) return
  const text = problem instanceof Error ? (problem.stack ?? problem.message) : String(problem)
  const record = { problem: text, page: currentPage().path, webView: navigator.userAgent }
  import('~/services/core/logs/Log').then(({ Log }) => Log.writeLog('Error', record, '页面数据异常'), debug)
})
// What nobody has caught. Observers of sizes raise such events, too, but without an error.
addEventListener('error', ({ error }) => error && reportProblem(error))
addEventListener('unhandledrejection', ({ reason }) => reportProblem(reason))
keepTypeSize()
keepFieldInSight()
installBridge()
startRouter(document.getElementById('app') as HTMLElement)
