import { facade } from '~/services/core/backend/facade'

/** The inbox. */
export const MsgCenter = facade({
  getInboxMessageByUserCode: 'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageByUserCode',
  inboxMessageBatchRead: 'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchRead',
  inboxMessageBatchDelete: 'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchDelete',
  inboxChannelCU: 'QelApi.Tundral.MsgCenter.InBoxMsg.InboxChannelCU',
})

/** The older message list. */
export const Knowledge = facade({
  getMsgCount: 'QelApi.Knowledge.MsgCountGet',
  getMsgList: 'QelApi.Tundral.MsgListGet',
  setMsgListRead: 'QelApi.Knowledge.MsgListSetRead',
})
