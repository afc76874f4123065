/*
 * Plays the choice of travellers as two bookers, one who picks among colleagues and one who is
 * offered only himself. The first test runs as one chain: the list grows by scrolling, a choice
 * locks out a colleague, a new employee goes through a form of three steps, and the search must
 * then find him.
 */
import { expect, test } from 'vitest'
import { openPhone } from './phone'

test('colleagues are chosen under one policy, and a new one is entered and found', async () => {
  const { top } = await openPhone({ as: '13800000003', at: '/pages/flights/index/index', width: 375 })
  const travellers = top.getByRole('button', { name: /选择员工/ })
  const picker = top.getByRole('dialog', { name: '选择员工' })
  await travellers.click()
  const people = picker.getByRole('listitem').getByRole('checkbox')
  // Twenty people are drawn at first; bringing the last into view loads more, so the count is
  // polled until it passes 20.
  await expect.poll(() => people.count()).toBe(20)
  await people.last().scrollIntoViewIfNeeded()
  await expect.poll(() => people.count()).toBeGreaterThan(20)
  await picker.getByRole('checkbox', { name: /周砚青/ }).click()
  // With 周砚青 ticked, 林疏桐 can no longer be chosen beside her.
  expect(await picker.getByRole('checkbox', { name: /林疏桐/ }).isDisabled()).toBe(true)

  await picker.getByRole('button', { name: '新增员工' }).click()
  const step = top.getByRole('dialog', { name: '新增员工' }).last()
  // Each row opens a dialog of the row's own name; the first entry that matches is taken, so the
  // patterns may fit several.
  async function choose(row: string, entry: RegExp): Promise<void> {
    await step.getByRole('button', { name: row }).click()
    await top.getByRole('dialog', { name: row }).getByRole('button', { name: entry }).first().click()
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
  await top.getByRole('dialog', { name: '您已成功开通账号' }).getByRole('button').click()

  await travellers.click()
  // Part of the name is enough for the search.
  await picker.getByPlaceholder('请输入员工姓名进行搜索').fill('高晓')
  await picker.getByRole('checkbox', { name: /高晓宁/ }).click()
  await picker.getByRole('button', { name: '确定' }).click()
  await top.getByRole('button', { name: '选择员工 高晓宁' }).waitFor()
})

test('who may book for nobody else finds himself alone', async () => {
  const { top } = await openPhone({ as: '13800000005', at: '/packageA/pages/business/edit/edit' })
  await top.getByRole('button', { name: '添加出差人' }).click()
  const picker = top.getByRole('dialog', { name: '选择员工' })
  await picker
    .getByRole('listitem')
    .getByRole('checkbox', { name: /陈若溪/ })
    .waitFor()
  // count() does not wait, so the row of 陈若溪 is awaited first; otherwise an unfilled list could
  // give 0.
  expect(await picker.getByRole('listitem').getByRole('checkbox').count()).toBe(1)
  expect(await picker.getByRole('button', { name: '新增员工' }).count()).toBe(0)
})
