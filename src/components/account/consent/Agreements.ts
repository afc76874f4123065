import { AccountServices } from '~/services/account/account'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import type { RequestOf, ResultOf } from '~/services/methods'

export type Agreement = 'agreement' | 'policy'
export type AgreementSource = RequestOf<'services/staticData'>
type Texts = NonNullable<ResultOf<'services/staticData'>['homeData']>

/**
 * Service agreement and privacy policy as the backend keeps them, one version for each kind of client. Only the one that
 * is `wanted` has to be there.
 */
export async function readAgreements(source: AgreementSource, wanted: Agreement): Promise<Reply<Texts>> {
  const reply = await AccountServices.RequestStaticData(source)
  if (!reply.ok) return reply
  const texts = reply.value.homeData
  return texts?.[wanted]?.length ? answered(texts) : refused('协议内容获取失败，请稍后重试')
}
