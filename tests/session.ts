import { vi } from 'vitest'
import { accountRecord } from '~/services/core/session/accountRecord'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord, PersonInfo } from '~/services/methods/account'

/** A bearer token that lives for so many seconds. */
export const token = (lifetime = 3600, about = ''): string =>
  `e30.${btoa(JSON.stringify({ exp: Math.floor(Date.now() / 1000) + lifetime, about })).replaceAll('=', '')}.signature`

export function person({ code = 'P1', rights = [] as string[], sign = token(3600, code) } = {}): PersonInfo {
  return {
    Account: { AccountNo: `U${code}`, PersonCode: code, Mobile: '13800000001', Sign: sign, OrganizaType: 'US4' },
    Company: { CompanyCode: 'C1', CompanyName: '甲公司', DepartmentCode: 'D1', DepartmentName: '市场部' },
    Information: {
      FullName: '李雷',
      FirstNameEn: 'Lei',
      LastNameEn: 'Li',
      Sex: 'M',
      Birthday: '1990-01-01',
      CompanyApproveTypeID: 1,
      SignedCompanyCode: 'C1',
    },
    CustomerPermission: {
      Role: { ID: 1, RoleName: '员工' },
      DataAccessPermissions: rights.map((SysKey) => ({ SysKey, ResourcePropertyID: 1 })),
    },
  }
}

/** Somebody is signed in. */
export function signedIn(who: PersonInfo = person()): AccountRecord {
  const record = accountRecord(who, '')
  sessionState.begin(who.Account.Sign, record)
  return record
}

/** `text` in place of `body` is sent as it stands. */
export type Answer = { body?: unknown; text?: string; status?: number; headers?: Record<string, string> }
export interface Asked {
  /** The backend method, or the path of an account service. */
  method: string
  param: Record<string, unknown>
  token: string
}

/** Puts a backend behind the clients: it answers what `answer` says, and nothing at all where that says nothing. */
export function backend(answer: (asked: Asked) => Answer | undefined | Promise<Answer | undefined>): Asked[] {
  const calls: Asked[] = []
  vi.stubGlobal('fetch', async (url: string, { body, headers }: { body: URLSearchParams; headers: Headers }) => {
    const asked = {
      method: body.get('method') ?? url.replace('/backend/', ''),
      param: JSON.parse(body.get('param') ?? 'null'),
      token:
        body.get('token') ??
        String((headers as unknown as Record<string, string>).Authorization).replace('Bearer ', ''),
    }
    calls.push(asked)
    const said = await answer(asked)
    if (!said) throw new TypeError('Failed to fetch')
    const text = said.status === 204 ? null : (said.text ?? JSON.stringify(said.body))
    return new Response(text, { status: said.status ?? 200, headers: said.headers })
  })
  return calls
}
