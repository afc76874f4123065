/*
 * Shows the form for changing the password. One PasswordChange, made at the first render, holds
 * the three fields, checks them and sends them; the page only connects it to the inputs and shows
 * the strength of the new password while it is typed.
 */
import { useState } from 'react'
import { FormPage } from '~/components/account/FormPage'
import { PasswordStrength } from '~/components/account/PasswordStrength'
import { useUser } from '~/components/account/useUser'
import { InputItem } from '~/components/kit/forms/InputItem'
import { HOC } from '~/components/shell/HOC'
import { PasswordChange, passwordRule } from './PasswordChange'

export default HOC()(function AdultCode() {
  const user = useUser()
  const [form] = useState(() => new PasswordChange(user))
  // Binds one input to its field in the form; "as const" keeps type and align as literals instead
  // of plain strings.
  const field = (key: 'oldPw' | 'newPw' | 'newPw2') =>
    ({ type: 'password', align: 'left', value: form[key], onChange: (text: string) => form.set(key, text) }) as const
  return (
    <FormPage title="修改密码" note={passwordRule} action="确定" onSubmit={form.submit}>
      <InputItem label="原密码:" placeholder="输入原密码" {...field('oldPw')} />
      <InputItem
        label="新密码:"
        placeholder="请输入新密码"
        suffixRender={<PasswordStrength password={form.newPw} />}
        {...field('newPw')}
      />
      <InputItem label="确认密码:" placeholder="请输入确认密码" {...field('newPw2')} />
    </FormPage>
  )
})
