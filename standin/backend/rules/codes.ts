/*
 * Remembers when a code was last sent to each recipient, and checks a code entered later against
 * that time.
 */
import { SMS_CODE } from '../data/demo'
import { MINUTE, SECOND } from '../values/clock'
import type { World } from '../world/World'
import { refuse } from './refuse'

/** Sends a code to a mobile number or an address; one a minute. */
export function sendCode(world: World, to: string | null | undefined): void {
  if (!to) refuse('请输入手机号或邮箱', 'no name to send a code to')
  const sent = world.codes.get(to)
  // A refused request leaves the old time in place, so asking again does not lengthen the wait.
  if (sent !== undefined && world.now - sent < 55 * SECOND)
    refuse('验证码发送过于频繁，请稍后再试', 'asked twice within a minute', 429, 429)
  world.codes.set(to, world.now)
}

export function checkCode(world: World, to: string | null | undefined, code: string | null | undefined): void {
  const sent = world.codes.get(to ?? '')
  if (sent === undefined) refuse('请先获取验证码', `no code was sent to "${to}"`)
  // Exactly ten minutes still passes.
  if (world.now - sent > 10 * MINUTE) refuse('验证码已过期，请重新获取')
  if (code !== SMS_CODE) refuse('验证码错误')
}
