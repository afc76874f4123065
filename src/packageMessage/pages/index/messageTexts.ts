/*
 * Builds the short texts that stand for an inbox message: who sent it, when, and how it begins.
 * Missing input gives a fallback name or an empty text.
 */
import { chinaNow, momentOf } from '~/services/core/values/dates'
import { getWeek } from '~/services/core/values/weekdays'
import type { InboxMessage } from '~/services/methods/messages'

const channelNames: Record<number, string> = {
  1: '系统通知',
  2: '出票通知',
  3: '订单审批',
  4: '出票通知',
  5: '费控审批',
}

const DAY = 86_400_000
const PREVIEW_LENGTH = 50

export const senderOf = ({ Title, ChannelID }: InboxMessage): string => Title || channelNames[ChannelID] || '系统通知'

/** When a message came: the older it is, the less exact the text. Days are counted as 24 hours, not by the calendar. */
export function timeOf({ ReadAt, SentAt, CreatedAt }: InboxMessage, now = Date.now()): string {
  const moment = momentOf(ReadAt || SentAt || CreatedAt)
  if (Number.isNaN(moment)) return ''
  // Rounds toward zero: 30 hours gives 1, and a time a few minutes ahead of the clock gives 0 and
  // still shows its hour.
  const days = Math.trunc((now - moment) / DAY)
  const time = chinaNow(moment)
  if (days === 0) return time.format('HH:mm')
  if (days === 1) return '昨天'
  return days < 7 ? (getWeek(time.day()) ?? '') : time.format('MM/DD')
}

export function previewOf({ Content }: InboxMessage): string {
  // Spreading splits by code point, so the cut cannot halve an emoji.
  const characters = [...(Content ?? '')]
  return characters.slice(0, PREVIEW_LENGTH).join('') + (characters.length > PREVIEW_LENGTH ? '...' : '')
}
