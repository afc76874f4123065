/*
 * Asks the user to prove that a mobile number is theirs, in two steps: fill the gap in the number
 * and text the railway from that phone, then type the code that comes back. Both entries live in
 * local state and go to the parent through onSubmit. Checking them and taking the popup away are
 * the parent's work.
 */
import { useState } from 'react'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { keyboard } from '~/components/kit/forms/typing'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { CheckSteps } from '~/components/trains/railwayAccount/CheckSteps'
import { navigateBack } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { sensitiveInfoToHide } from '~/services/core/values/mask'
import styles from './login.module.css'

interface PhoneVerfyProps {
  /**
   * The slices below count on eleven digits: 12345678901 shows as 123, an input for 4567, and
   * 8901.
   */
  mobileNo: string
  /** Called with the four digits in the middle of the number, and the railway's code. */
  onSubmit: (phone: string, captchaCode: string) => void
}

/** The railway sells to an account only when its owner has shown that the mobile number is theirs. */
export function PhoneVerfy({ mobileNo, onSubmit }: PhoneVerfyProps) {
  // Holds the typed middle digits alone. They are not joined with the rest of the number here, so
  // onSubmit must not be read as passing a full number.
  const [phone, setPhone] = useState('')
  const [captchaCode, setCaptchaCode] = useState('')
  const number = (
    <InfoItem label="手机号码">
      <span className={styles.number}>
        {mobileNo.slice(0, 3)}
        <input
          {...keyboard('number')}
          aria-label="手机号码中间4位"
          placeholder="中间4位"
          maxLength={4}
          value={phone}
          onInput={({ currentTarget }) => setPhone(currentTarget.value)}
        />
        {mobileNo.slice(7, 11)}
      </span>
    </InfoItem>
  )
  // Going back leaves through the navigation, since the parent has no callback for a popup that is
  // dismissed.
  return (
    <PopupPage title="" onBack={() => navigateBack()}>
      <CheckSteps
        icon="mobile"
        picture={settings.railwayPhoneCheckPicture}
        heading="你当前登录的账号需要进行手机号核验"
        reason="12306规定，手机号码核验通过方可购票"
        steps={[
          {
            title: (
              <>
                发送<em>666</em>至12306
              </>
            ),
            subtitle: `请使用${sensitiveInfoToHide(mobileNo)}发送短信666到12306获取验证码`,
            row: number,
          },
          {
            title: '输入验证码，完成核验',
            subtitle: '在10分钟内输入验证码，并“提交核验”',
            row: <InputItem label="验证码" type="number" value={captchaCode} onChange={setCaptchaCode} />,
          },
        ]}
        note="*每天仅能获取3次手机号核验的短信验证码"
        submitText="提交核验"
        onSubmit={() => onSubmit(phone, captchaCode)}
      />
    </PopupPage>
  )
}
