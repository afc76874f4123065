/*
 * Composes the statements on personal data and travel from shared sentences and hands each out as
 * a row of p elements. The paragraphs are put together once, when the module loads, with the
 * operator's name and contacts from the settings; statementText only looks one up and wraps it.
 */
import { settings } from '~/platform/settings'
import type { statementTitles } from './documentTitles'

const { operatorName, serviceEmail, serviceHotline } = settings

/**
 * Makes no paragraph of its own: it is joined to the thanks before it with a plus.
 */
const passedOn =
  '您理解并知悉：您所选择的产品信息，以及您在订单页面填写或选择的个人信息，将传输至最终服务提供方的系统，用于核实身份、确认订单并向您提供服务。'

const privacyLaw = (service: string) =>
  `在传输任何信息之前，我们遵守《中华人民共和国个人信息保护法》，仅为向您提供${service}之目的，按照最小必要原则处理您的个人信息，并督促服务提供方对其加以保护。`

/**
 * Three paragraphs, so it is spread into a statement, not joined.
 */
const contact = [
  '如您有任何疑问、意见或建议，欢迎通过以下方式与我们联系：',
  `电子邮箱：${serviceEmail}`,
  `客服电话：${serviceHotline}`,
]

const check = '请您再次核对所选择的产品信息和所填写的个人信息。'
const minors =
  '如订单中包含未成年人的个人信息，您确认您是其监护人或已取得其监护人的同意，并同意对该等个人信息进行上述处理。'
const buttons = '“去支付”“提交订单”“延后支付”“支付担保”“申请预订”或“下一步”'

/**
 * For statements accepted by any of the listed buttons; status1, status2 and product word their
 * consent themselves, and status2 leaves out the sentence on minors.
 */
const consentByButton = `${check}您点击${buttons}按钮，即表示您同意我们为提供上述服务之目的，将您的个人信息提供给服务提供方。${minors}`

const thanks = (business: string) => `感谢您使用${operatorName}的${business}预订业务。`

/**
 * satisfies makes a title without paragraphs, or paragraphs without a title, a compile error.
 */
const paragraphs = {
  trafic: [thanks('接送机及当地交通') + passedOn, ...contact, consentByButton],
  hotel: [thanks('酒店') + passedOn, privacyLaw('酒店预订服务'), ...contact, consentByButton],
  visa: [thanks('签证') + passedOn, privacyLaw('签证预订服务'), ...contact, consentByButton],
  status1: [
    `${thanks('国际机票')}运输服务由境内或境外的航空公司或供应商提供。`,
    '当您预订国际或港澳台地区机票时，乘机人姓名、证件类型、证件号码（加密）、证件有效期、出生日期、性别以及联系邮箱将提供给服务提供方：由其系统接收，或由其访问我们的系统，用于自动或人工处理订单。',
    privacyLaw('机票预订服务'),
    ...contact,
    `${check}您同意我们为提供上述服务之目的，将您的个人信息提供给境外的航空公司或供应商。${minors}`,
  ],
  status2: [
    `${thanks('机票')}服务由境内或境外的航空公司或供应商提供。`,
    '当您预订国内机票时，您的个人信息将提供给境内的航空公司或供应商；当您预订国际机票时，将提供给您所预订的境内或境外的航空公司或供应商。',
    privacyLaw('机票预订服务'),
    ...contact,
    `${check}您点击“下一步”或“去支付”按钮，即表示您同意我们为提供上述服务之目的，将您的个人信息提供给航空公司或供应商。`,
  ],
  product: [
    thanks('自由行产品'),
    '当您预订境内游或出境游产品时，您的个人信息将提供给境内或境外的服务提供方，通常包括姓名、手机号码、证件类型、证件号码、证件有效期和电子邮箱；视产品不同，还可能包括出生日期、性别和国籍。',
    privacyLaw('自由行产品预订服务'),
    ...contact,
    `${check}您同意我们为提供上述服务之目的，将您的个人信息提供给境内或境外的服务提供方。${minors}`,
  ],
  flight: [
    '本平台展示的航班信息，包括舱位、票价、餐食、起降时间、准点率等，主要来自国家民航数据服务机构、机场和航空公司公布的数据。',
    '上述信息可能随时变动，也可能因传输原因出现延迟或错误。',
    '上述信息仅供旅客出行参考，不构成我们的任何承诺或保证。',
  ],
  lvke: [
    '强占座位、辱骂或殴打他人、妨碍机组人员履行职责、霸占航空器或损坏机上设备等行为扰乱公共秩序，将由公安机关依法处罚，构成犯罪的依法追究刑事责任。请您文明乘机。',
  ],
} satisfies Record<keyof typeof statementTitles, string[]>

/** What a statement says, as markup. */
export const statementText = (statement: keyof typeof statementTitles): string =>
  paragraphs[statement].map((paragraph) => `<p>${paragraph}</p>`).join('')
