import type { List } from './List'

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
    result: { Items: List<InboxMessage>; Total?: number; UnreadCount?: number }
  }
  /** Marks messages as read. Whether that was done stands in `Result`. */
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchRead': {
    request: { IDs: string[] }
    result: { Code: number }
  }
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchDelete': {
    request: { IDs: string[] }
    result: { Code: number }
  }
  /** A token that opens the chat page. */
  'QelApi.IM.GetToken': {
    request: { UserCode: string; SourceTypeCode: string; Platform: string; Source: string }
    result: { Token: string }
  }
  /** Advertisements of a place in the app: 31 home, 48 flight search. The answer stands in `Data`, not in `Result`. */
  'QelApi.Knowledge.AdManager.AdDetailByPanelIDGet': {
    request: { PanelID: number; CustomerCompanyCode: string }
    result: { AdDetails: List<AdDetail> }
  }
  /** A code that opens the chat with an adviser. */
  'QelApi.OpenAPI.ServiceCenter.NimroAuth': {
    request: { AppId: string; foreignId: string; nickName: string }
    result: { authCode: string }
  }
}

export interface AdDetail {
  IsPass: boolean
  Effective: boolean
  TimeLimitEnabled: 0 | 1
  TimeLimitStart?: string
  TimeLimitEnd?: string
  /** A path on the pictures' host. */
  ImageUrl: string
}
