/** A message of the inbox. */
export interface InboxMessage {
  ID: string
  Title: string
  /** 1 orders, 3 applications. */
  ChannelID: number
  Content: string
  IsRead: boolean
  ReadAt?: string | null
  SentAt: string
  CreatedAt: string
  /** The order's number, or the application's id. */
  OrderNr?: string
  BookerID?: string
}

export interface MessageMethods {
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageByUserCode': {
    request: { UserCode: string; PageSize: number; PageIndex: number; NotifyChannel: 'MobilePush' }
    result: { Items: InboxMessage[]; Total: number; UnreadCount: number }
  }
  /** The acknowledgement lies in `Result`. */
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchRead': {
    request: { IDs: string[] }
    result: { Code: number }
  }
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchDelete': {
    request: { IDs: string[] }
    result: { Code: number }
  }
  /** Opens the chat page. */
  'QelApi.IM.GetToken': {
    request: { UserCode: string; SourceTypeCode: string; Platform: string; Source: string }
    result: { Token: string }
  }
}
