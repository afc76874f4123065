import { useEffect } from 'react'
import { currentPage, dropFromAddress } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'
import { LoginUtil } from '~/services/account/LoginUtil'
import { carHomePage } from '~/services/cars/ride/rides'
import { guarded } from '~/services/core/backend/reply'
import { openSignedIn } from '~/services/core/navigation/pageAfterLogin'
import { sessionState } from '~/services/core/session/sessionState'
import { stringHelper } from '~/services/core/values/stringHelper'

async function enter(): Promise<void> {
  const { token = '' } = currentPage().query
  dropFromAddress('token')
  const before = sessionState.person
  showLoading({ title: '数据加载中...' })
  // When the token is refused, whoever was signed in before stays so.
  if (!stringHelper.isNullOrEmpty(token)) await guarded(() => LoginUtil.loginByToken(token))
  hideLoading()
  openSignedIn(carHomePage, before)
}

/** Where another application hands its user over to the car pages. */
export default function Middel() {
  useEffect(() => void enter(), [])
  return null
}
