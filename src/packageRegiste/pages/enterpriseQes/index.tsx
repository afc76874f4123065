/*
 * Draws the questionnaire in two cards, one about travel and one about the person to contact, over
 * a single EnterpriseQes model. The controls read their values from the model's field and write
 * back through set or toggle, so no answer is kept in the components. Controls spread with
 * form.getField take part in the check that onSave makes before sending. The page creates the
 * model, starts its lookup of the share code, and leaves for the login page on back.
 */
import { observer } from 'mobx-react-lite'
import { phoneFault } from '~/components/account/PhoneProof'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Segmented } from '~/components/kit/forms/Segmented'
import { useModel } from '~/components/kit/useModel'
import { settings } from '~/platform/settings'
import { loginName } from '~/services/core/values/checks'
import { EnterpriseQes } from './EnterpriseQes'
import styles from './enterpriseQes.module.css'

/**
 * The values are what is stored in TripFeeType, and they do not follow the amounts: the lowest
 * band has 4. The model starts with 1, so the first option is chosen from the beginning.
 */
const monthlyFees = [
  { label: '2-10万', value: 1 },
  { label: '10-30万', value: 2 },
  { label: '30万以上', value: 3 },
  { label: '2万以下', value: 4 },
] as const

/**
 * The control works with numbers while the model keeps a boolean: false becomes 0 and selects the
 * second option, and choosing 1 stores true.
 */
const agencies = [
  { label: '有', value: 1 },
  { label: '暂时没有', value: 0 },
]

/**
 * The outer keys are also field names of the model, and the inner keys are the codes that get
 * stored. Renaming either changes what is saved, while the labels can be edited freely.
 */
const choices = {
  TravelDestination: {
    label: '主要差旅目的地',
    options: { BJS: '北京', SHA: '上海', CAN: '广州', SZX: '深圳', other: '其他' },
  },
  Airline: {
    label: '主要航空公司',
    options: { CZ: '南航', CA: '国航', MU: '东航', HU: '海航', other: '其他' },
  },
}

/**
 * Each sentence also serves as its React key, so no two may be the same.
 */
const intro = [
  '*简单填写5个问答，有助于我们为您提供更合适的差旅解决方案；',
  '*提交后，您即可激活注册成为Quillop®企业差旅会员；',
  `*欢迎来到Quillop®企业差旅展位或添加我们的客服专员（微信：${settings.specialistWeChat}），您将有机会获得Quillop®定制飞机模型礼品1份，支持邮寄上门。`,
]

interface PartProps {
  model: EnterpriseQes
}

const Choices = observer(function Choices({ model, question }: PartProps & { question: keyof typeof choices }) {
  const { label, options } = choices[question]
  // The form is given the number of choices instead of the array, so a question without an answer
  // reaches it as 0. Reading the array here, inside the observer, redraws the boxes after each
  // toggle.
  const chosen = model.field[question]
  return (
    <InfoItem
      {...model.form.getField(chosen.length)}
      column
      required
      label={label}
      errorInfo={`${label}为空，请选择${label}`}
    >
      <div className={styles.choices}>
        {Object.entries(options).map(([code, name]) => (
          <CheckBox
            key={code}
            label={name}
            checked={chosen.includes(code)}
            onChange={() => model.toggle(question, code)}
          />
        ))}
      </div>
    </InfoItem>
  )
})

const Travel = observer(function Travel({ model }: PartProps) {
  // Taking set out of the model works because the model binds its methods.
  const { field, set } = model
  return (
    <Card rows>
      <InfoItem column required label="贵司每个月平均差旅费用">
        <div className={styles.answers}>
          <Segmented options={monthlyFees} value={field.TripFeeType} onChange={(TripFeeType) => set({ TripFeeType })} />
        </div>
      </InfoItem>
      <Choices model={model} question="TravelDestination" />
      <Choices model={model} question="Airline" />
      <InfoItem column required label="贵司是否有专门的差旅服务商">
        <div className={styles.answers}>
          <Segmented
            options={agencies}
            value={Number(field.SpeciallyService)}
            onChange={(has) => set({ SpeciallyService: has === 1 })}
          />
        </div>
      </InfoItem>
    </Card>
  )
})

const Contact = observer(function Contact({ model }: PartProps) {
  // The phone's fault is worked out twice: the validator judges the value the form hands it, while
  // the message comes from the value now in the model. What is typed passes through loginName
  // before it is stored, so the field shows the converted number.
  const { field, form, set } = model
  return (
    <Card rows>
      <InputItem
        {...form.getField(field.CompanyName)}
        required
        label="企业名称"
        placeholder="请填写企业名称"
        errorInfo="公司名称为空"
        onChange={(CompanyName) => set({ CompanyName })}
      />
      <InputItem
        {...form.getField(field.UserName)}
        required
        label="您的姓名"
        placeholder="请填写您的姓名"
        errorInfo="用户名为空"
        onChange={(UserName) => set({ UserName })}
      />
      <InputItem
        {...form.getField(field.Phone)}
        required
        label="您的手机号码"
        type="phone"
        placeholder="请填写您的手机号码"
        validator={(phone) => !phoneFault(phone)}
        errorInfo={phoneFault(field.Phone)}
        onChange={(phone) => set({ Phone: loginName(phone) })}
      />
    </Card>
  )
})

export default function EnterpriseQesPage() {
  // The first function makes the model and the second starts it. The form can be filled in while
  // the lookup runs, since its reply sets only the three sales fields.
  const model = useModel(
    () => new EnterpriseQes(),
    (made) => made.start(),
  )
  return (
    <Page>
      <Navbar onBack={model.goToLogin} />
      <img className={styles.banner} src={`${settings.imageDomain}qusbanner.jpg`} alt="" />
      <Cards>
        <p className={styles.intro}>
          {intro.map((sentence) => (
            <span key={sentence}>{sentence} </span>
          ))}
        </p>
        <Travel model={model} />
        <Contact model={model} />
      </Cards>
      <BottomBar>
        <Button onClick={model.onSave}>提交</Button>
      </BottomBar>
    </Page>
  )
}
