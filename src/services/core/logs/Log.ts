import dayjs from 'dayjs'
import { debug } from '~/platform/debug'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { RestAPI } from '~/services/core/backend/RestAPI'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { sessionState } from '~/services/core/session/sessionState'
import { redact } from './redact'

// A log speaks with the session's token, but its refusal is no reason to end the session.
const quietly = () => ({ token: sessionState.token })

/** The app's logs. Nobody waits for them, nothing that goes wrong here disturbs a page, and `redact` sees it all. */
export const Log = {
  /** Requests and answers worth keeping, and failures. */
  writeLog(type: 'Info' | 'Error', detail: object, title: string, status?: number, statusText?: string): void {
    const Content = redact({ ...detail, Platform: 'web', StatusCode: status, StatusText: statusText })
    debug(type, title, Content)
    const record = { LogType: type, AppID: settings.logAppId, Title: title, Details: { Content } }
    void ServingClient.execute('QelApi.Tundral.WriteLog', record, quietly())
  },

  /** What the user looked for. */
  logAdd(businessType: string, action: string, source: string, remark: unknown, url?: string): void {
    const record = {
      Platform: 1,
      BusinessType: businessType,
      Action: action,
      Source: source,
      Remark: redact(remark),
      HttpMethod: 'POST',
      Url: url && redact(url),
      Referrer: currentPage().path,
    } as const
    void ServingClient.execute('QelApi.Knowledge.OperationLog.LogAdd', record, quietly())
  },

  /** Errors, in the log of the older endpoint. */
  async QuillopComLogs(content: unknown, message: string, remark: unknown, level: number): Promise<void> {
    const record = {
      LogTime: dayjs().format(),
      LogMessage: redact(message),
      LogContent: redact(content),
      Remark: redact(remark),
      UserAgent: 'Veltran商旅App',
      LogLevel: level,
    }
    debug(record)
    await RestAPI.execute('Base.QuillopComLogs', record)
  },
}
