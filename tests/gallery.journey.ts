import type { Locator } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { openPhone } from './phone'

async function openGallery(section: string, as?: string) {
  const { page } = await openPhone({ as, width: 375 })
  await page.goto(`${inject('address')}/app/gallery.html#${section}`)
  return page
}

/** How many are found once the page has been scrolled down. */
async function atEnd(found: Locator): Promise<number> {
  await found.page().keyboard.press('End')
  await found.page().waitForTimeout(200)
  return found.count()
}
const patience = { timeout: 15_000 }

test('a list of 3,000 rows draws those in sight, down to the last', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '三千行', exact: true }).click()
  await page.getByText('员工1', { exact: true }).waitFor()
  const rows = page.getByRole('listitem')
  await expect.poll(() => rows.count(), patience).toBeLessThan(50)
  await expect.poll(() => atEnd(page.getByText('员工3000', { exact: true })), patience).toBe(1)
  expect(await rows.count()).toBeLessThan(50)
})

test('a list grows page by page, and a page that failed waits for the user', async () => {
  const page = await openGallery('lists')
  await page.getByRole('button', { name: '分页订单' }).click()
  const retry = page.getByRole('button', { name: '重试' })
  await expect.poll(() => atEnd(retry), patience).toBe(1)
  await page.waitForTimeout(1000)
  expect(await page.getByText('订单 21', { exact: true }).count()).toBe(0)
  await retry.click()
  await expect.poll(() => atEnd(page.getByText('订单 35', { exact: true })), patience).toBe(1)
})

test('a cost centre is found by a word, and what an order costs is shared to the cent', async () => {
  const page = await openGallery('costs', '13800000001')
  const centres = page.getByRole('dialog', { name: '成本中心' })
  async function choose(row: number, word: string): Promise<void> {
    await page
      .getByRole('button', { name: /成本中心/ })
      .nth(row)
      .click()
    await centres.getByPlaceholder('查找成本中心').fill(word)
    await centres.getByRole('button', { name: word }).click()
  }
  await choose(0, '华东销售费用')

  await page.getByRole('button', { name: '分摊99.99元' }).click()
  const share = page.getByRole('dialog', { name: '分摊' })
  await share.getByLabel('承担比例').first().fill('50')
  await share.getByLabel('承担比例').last().fill('50')
  await choose(2, '华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
  await page.getByText('华东销售费用 ￥50 50%').waitFor()
  await page.getByText('华南销售费用 ￥49.99 50%').waitFor()
})

test('coupons lower the total by what they are worth, an activated one too', async () => {
  const page = await openGallery('coupons', '13800000001')
  const coupons = page.getByRole('dialog', { name: '现金券' })
  await page.getByRole('button', { name: /现金券/ }).click()
  await coupons.getByRole('checkbox', { name: '100元现金券' }).click()
  await coupons.getByPlaceholder('输入10位数券码激活现金券').fill('CASH246810')
  await coupons.getByRole('button', { name: '激活现金券' }).click()
  await page.getByRole('dialog', { name: '激活成功' }).getByRole('button', { name: '确定' }).click()
  await coupons.getByRole('checkbox', { name: '88元现金券' }).click()
  await coupons.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: /-¥188/ }).waitFor()
  expect(await page.getByText('应付金额').locator('..').innerText()).toContain('982')
})

test('somebody from outside is entered, ticked, and stays ticked through a search', async () => {
  const page = await openGallery('people', '13800000003')
  await page.getByRole('button', { name: '添加非员工旅客' }).click()
  const list = page.getByRole('dialog', { name: '选择乘机人' })
  await list.getByRole('checkbox', { name: /方以宁/ }).click()
  await list.getByRole('button', { name: '新增乘机人' }).click()

  const form = page.getByRole('dialog', { name: '编辑旅客' })
  await form.getByLabel('姓名').fill('王小雨')
  await form.getByLabel('手机号码').fill('13812345678')
  await form.getByLabel('证件号码').fill('11010520200310002')
  await form.getByRole('button', { name: '提交' }).click()
  await form.getByText('身份证号码位数要求在18位').waitFor()
  await form.getByLabel('证件号码').fill('110105202003100028')
  await form.getByRole('button', { name: /出生日期.*2020-03-10/ }).waitFor()
  await form.getByRole('button', { name: '提交' }).click()

  await list.getByPlaceholder('请输入关键字进行搜索').fill('小雨')
  await list.getByRole('checkbox', { name: /王小雨/ }).click()
  await list.getByRole('button', { name: '确定' }).click()
  await page.getByText('身份证：110105********0028').waitFor()
  expect(await page.getByText('方以宁').count()).toBe(1)
})

test('colleagues are chosen under one policy, and a new one is entered and found', async () => {
  const page = await openGallery('people', '13800000003')
  const travellers = page.getByRole('button', { name: /出行人/ })
  const picker = page.getByRole('dialog', { name: '选择员工' })
  await travellers.click()
  const people = picker.getByRole('listitem').getByRole('checkbox')
  await expect.poll(() => people.count(), patience).toBe(20)
  await people.last().scrollIntoViewIfNeeded()
  await expect.poll(() => people.count(), patience).toBeGreaterThan(20)
  await picker.getByRole('checkbox', { name: /周砚青/ }).click()
  expect(await picker.getByRole('checkbox', { name: /林疏桐/ }).isDisabled()).toBe(true)

  await picker.getByRole('button', { name: '新增员工' }).click()
  const step = page.getByRole('dialog', { name: '新增员工' }).last()
  async function choose(row: string, entry: RegExp): Promise<void> {
    await step.getByRole('button', { name: row }).click()
    await page.getByRole('dialog', { name: row }).getByRole('button', { name: entry }).first().click()
  }
  await step.getByLabel('姓名').fill('高晓宁')
  await step.getByLabel('手机号码').fill('13911112222')
  await step.getByLabel('电子邮箱').fill('gao@danchuan.example')
  await choose('所属组织', /_市场部$/)
  await choose('证件类型', /身份证/)
  await step.getByLabel('证件号码').fill('110105199003100028')
  await step.getByRole('button', { name: '下一步' }).click()
  await choose('差旅政策', /员工差旅标准/)
  await choose('审批规则', /无需审批/)
  await choose('成本中心', /费用/)
  await choose('员工角色', /员工/)
  await step.getByRole('button', { name: '下一步' }).click()
  await step.getByRole('textbox', { name: '手机号码' }).fill('13911112222')
  await step.getByLabel('账号密码', { exact: true }).fill('Abcd1234!')
  await step.getByLabel('重复账号密码').fill('Abcd1234!')
  await step.getByRole('button', { name: '开通' }).click()
  await page.getByRole('dialog', { name: '您已成功开通账号' }).getByRole('button').click()

  await travellers.click()
  await picker.getByPlaceholder('请输入员工姓名进行搜索').fill('高晓')
  await picker.getByRole('checkbox', { name: /高晓宁/ }).click()
  await picker.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '出行人 高晓宁' }).waitFor()
})

test('a booking against the policy goes on with its reasons; the total follows insurance, its shares the total', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).click()
  const total = async () => Number((await page.getByText('应付金额').locator('..').innerText()).split('¥')[1])

  await page.getByRole('button', { name: /无保障/ }).waitFor()
  const without = await total()
  await tap(/标准保障/)
  await expect.poll(total).toBe(without + 5 * 30)

  await tap('下一步')
  await page.getByText('违背原因为必填项').first().waitFor()
  await tap(/^违背原因/)
  await tap('自定义')
  await page.getByLabel('新增原因').fill('客户临时改期')
  await tap(/^出差原因/)
  await tap('客户拜访')
  await tap(/^成本中心/)
  await tap('华东销售费用')

  await tap('分摊到多个成本中心')
  const share = page.getByRole('dialog', { name: '分摊' })
  await share.getByRole('button', { name: '平均分摊' }).click()
  await share
    .getByRole('button', { name: /成本中心/ })
    .last()
    .click()
  await tap('华南销售费用')
  await share.getByRole('button', { name: '确定' }).click()
  await page
    .getByText(`￥${(without + 150) / 2}`)
    .first()
    .waitFor()

  await tap('下一步')
  await page.getByRole('button', { name: '提交' }).waitFor()
  expect(await page.getByText('客户临时改期').isVisible()).toBe(true)
  expect(await page.getByRole('button', { name: /无保障/ }).count()).toBe(0)
})

test('what a flight booking agrees to can be read, and is accepted only by its own button', async () => {
  const page = await openGallery('flightBooking', '13800000001')
  const tick = page.getByRole('checkbox', { name: /我已阅读并同意/ })
  const list = page.getByRole('dialog', { name: '机票预订购票须知' })

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '《东航旅客须知》' }).click()
  const text = page.getByRole('dialog', { name: '东航旅客须知' })
  await text.getByText('官网').waitFor()
  expect(await text.getByRole('link').count()).toBe(0)
  await text.getByRole('button', { name: '关闭' }).click()
  await list.getByRole('button', { name: '关闭' }).click()
  expect(await tick.isChecked()).toBe(false)

  await page.getByText('《机票预订协议》').click()
  await list.getByRole('button', { name: '同意并继续' }).click()
  expect(await tick.isChecked()).toBe(true)
})
