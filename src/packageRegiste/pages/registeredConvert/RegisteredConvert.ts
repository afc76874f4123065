import { makeAutoObservable, runInAction } from 'mobx'
import type { PageUrl } from '~/platform/navigation'
import { currentPage, pageUrl, reLaunch } from '~/platform/navigation'
import { parseJson } from '~/platform/request'
import { settings } from '~/platform/settings'
import { invokeServer } from '~/services/core/backend/invokeServer'

/** What a printed mini-program code stands for. */
interface MiniAppCodeData {
  /** "itinerary"; anything else means a registration page. */
  type: string
  orderID?: string
  /** The folder of the registration page that the code means. */
  page?: string
  sharaCode?: string
}

const registrationPages = ['registered', 'registeredScaning', 'enterpriseQes'] as const

/** The page that a code leads to. Codes come from outside: one that names no page of ours opens the registration. */
export function pageOfCode({ type, orderID, page = '', sharaCode }: MiniAppCodeData): PageUrl {
  if (type === 'itinerary') return pageUrl('/packageItinerary/pages/itinerary/itinerary', { orderID })
  const folder = registrationPages.find((each) => each === page) ?? 'registered'
  return pageUrl(`/packageRegiste/pages/${folder}/index`, { sharaCode })
}

/** Where a scanned mini-program code arrives: it goes on to the page that the code means. */
export class RegisteredConvert {
  failure = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  async start(): Promise<void> {
    this.failure = ''
    const address = `${settings.miniAppCodeUrl}MiniAppUtil/GetWXMiniAppCodeJson`
    type Answer = { jsonText?: string; data?: { jsonText?: string } }
    const reply = await invokeServer<Answer>(address, { id: currentPage().query.scene }, 'GET')
    const text = reply.ok ? (reply.value.data?.jsonText ?? reply.value.jsonText) : undefined
    const code = text ? parseJson<MiniAppCodeData>(text) : undefined
    if (code) return reLaunch({ url: pageOfCode(code) })
    runInAction(() => {
      this.failure = reply.ok ? '无法识别该二维码' : reply.message
    })
  }
}
