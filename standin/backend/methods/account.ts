import { answerAnybody } from '../answer'
import { decryptPassword } from '../password'
import { toPersonInfo } from '../views/person'

answerAnybody('services/login', ({ Account, Password }, { world, ok, refuse }) => {
  const password = decryptPassword(Password ?? '')
  const person = [...world.persons.values()].find(
    ({ phone, email, userCode, isCancelled }) => [phone, email, userCode].includes(Account) && !isCancelled,
  )
  if (!person || password === undefined || person.password !== password)
    return refuse('账号或密码错误', password === undefined ? 'the password was not encrypted for this key' : '')
  return ok(toPersonInfo(world, person))
})
