/**
 * Maps the codes of account kinds and of expenses to the names, colours and icons they are shown
 * with. Both lookups fall back to a default, so an unknown code still gets colours to draw with.
 * The account fallback has neither name nor icon, which is why those two are optional.
 */
interface AccountCategory {
  name?: string
  color: string
  /** The ends of the card's gradient. */
  colorStop1: string
  colorStop2: string
  icon?: string
}

/**
 * The keys are the issueType values of AccountForm. The fallback of accountCategory repeats the
 * colours of Bank, so an unknown kind looks like a bank card.
 */
const accounts: Record<string, AccountCategory> = {
  Bank: { name: '银行账户', color: '#E9507E', colorStop1: '#E75962', colorStop2: '#E9507E', icon: '0xe74d' },
  Alipay: { name: '支付宝', color: '#508AE9', colorStop1: '#00B0FA', colorStop2: '#508AE9', icon: '0xe74e' },
  Cash: { name: '现金', color: '#E9507E', colorStop1: '#E49A42', colorStop2: '#E9B550', icon: '0xe74c' },
  Other: { name: '其他', color: '#058191', colorStop1: '#22A68D', colorStop2: '#058191', icon: '0xe712' },
}

/** How an account that receives refunded expenses is shown. */
export const accountCategory = (type: string): AccountCategory =>
  accounts[type] ?? { color: '#E9507E', colorStop1: '#E75962', colorStop2: '#E9507E' }

// "CL" is travel, "CY" meals and hospitality, "BG" the office, "RL" recruiting.
const expenses: Record<string, [name: string, icon: string, color: string]> = {
  CL00001: ['打车', '0xe69a', '#47A8ED'],
  CL00002: ['住宿', '0xe6a1', '#1FC08B'],
  CL00003: ['飞机', '0xe69c', '#3096FB'],
  CL00004: ['退票/改签', '0xe6a3', '#F4725A'],
  CL00005: ['火车', '0xe69f', '#FF923D'],
  CL00006: ['长途汽车', '0xe6a4', '#47A8ED'],
  CL00007: ['地铁/公交', '0xe69b', '#3496FB'],
  CL00008: ['加油费', '0xe6a0', '#F4725A'],
  CL00009: ['过路费', '0xe69d', '#FE903B'],
  CL00010: ['停车费', '0xe6a2', '#3096FB'],
  CL00011: ['其他差旅', '0xe6a9', '#FF923D'],
  CY00001: ['招待费用', '0xe71a', '#FF923D'],
  CY00002: ['其它餐饮', '0xe698', '#F25542'],
  BG00001: ['文具费用', '0xe71c', '#47A8ED'],
  BG00002: ['物料', '0xe71e', '#1FC08B'],
  BG00003: ['其它办公', '0xe71b', '#3096FB'],
  RL00001: ['招聘费用', '0xe6af', '#47A8ED'],
}

export function expenseCategory(code: string): { name: string; icon: string; color: string } {
  // The table stores tuples to stay compact, and callers get an object. CL00001 gives the name
  // '打车' and the colour '#47A8ED'; a code that isn't listed gives '其他费用'.
  const [name, icon, color] = expenses[code] ?? ['其他费用', '0xe6a9', '#F4725A']
  return { name, icon, color }
}
