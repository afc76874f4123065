/*
 * Unlocks a railway account by text message in two steps: the last four characters of the identity
 * document go with the request for a code, and the code is then submitted. Unlocking holds both
 * fields and the countdown between requests, while this component renders them and passes the
 * input on.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { SendCode } from '~/components/account/SendCode'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { CheckSteps } from '~/components/trains/railwayAccount/CheckSteps'
import { Unlocking } from './Unlocking'

export default observer(function SmsUnlock({ onBack }: { onBack: () => void }) {
  // The model lives as long as the popup, so opening it again starts with new fields and a new
  // countdown.
  const [model] = useState(() => new Unlocking())
  // Hands over stop uncalled as the cleanup, so the countdown ends with the popup.
  useEffect(() => model.timer.stop, [model])
  return (
    <PopupPage title="短信解封" onBack={onBack}>
      <CheckSteps
        icon="lock"
        heading="账号已被12306临时锁定"
        reason="请通过短信验证进行解封"
        steps={[
          {
            title: '获取验证码',
            subtitle: '验证码将发送至您在12306账户绑定的手机号码',
            row: (
              <InputItem
                label="证件号后4位"
                type="idcard"
                maxLength={4}
                value={model.idCard}
                suffixRender={<SendCode countdown={model.timer} onClick={model.handleGetCode} />}
                onChange={(idCard) => model.change({ idCard })}
              />
            ),
          },
          {
            title: '输入验证码，完成解封',
            subtitle: '请在10分钟内输入收到的验证码',
            row: (
              <InputItem
                label="验证码"
                type="number"
                maxLength={6}
                value={model.code}
                onChange={(code) => model.change({ code })}
              />
            ),
          },
        ]}
        submitText="提交验证"
        onSubmit={() => model.handleSubmit(onBack)}
      />
    </PopupPage>
  )
})
