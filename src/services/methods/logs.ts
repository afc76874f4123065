/** What the client tells about itself; nobody reads the answers. */
export interface LogMethods {
  'Base.QuillopComLogs': {
    request: {
      /** ISO 8601 with the offset, to the second. */
      LogTime: string
      LogMessage: string
      LogContent: string
      Remark: string
      UserAgent: string
      LogLevel: number
    }
    result: null
  }
  'QelApi.Tundral.WriteLog': {
    request: { LogType: 'Info' | 'Error'; AppID: string; Title: string; Details: { Content: string } }
    result: null
  }
  'QelApi.Knowledge.OperationLog.LogAdd': {
    request: {
      Platform: 1
      BusinessType: string
      Action: string
      Source: string
      Remark: string
      HttpMethod: 'POST'
      Url?: string
      Referrer: string
    }
    result: null
  }
}
