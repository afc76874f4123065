/*
 * Collects the personal data, documents and airline cards of a new colleague. Every input shows a
 * value from `info` in the `ClientManInfo` store and writes its change back there, so this step
 * holds nothing but its `Form`. The next button validates and then calls `onConfirm`; nothing is
 * saved from here. Passport names appear only while `store.hasPassport` holds, so the choice of a
 * document type below can change the fields above.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { OrganizeItem } from '~/components/company/OrganizeItem'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { BirthdayItem } from '~/components/kit/pickers/BirthdayItem'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { NationalityItem } from '~/components/places/NationalityItem'
import { PhoneItem } from '~/components/places/PhoneItem'
import { ProofNumberItem } from '~/components/travellers/certificates/ProofNumberItem'
import { EnglishNameItem } from '~/components/travellers/EnglishNameItem'
import { mapReply } from '~/services/core/backend/reply'
import type { CertificateType } from '~/services/methods/company'
import { CertificateInfo, ProductCategoryEnum } from '~/services/travellers/travellers'
import { StepPage, type StepProps } from './StepPage'

/**
 * `as const` keeps the values as the literals 'Male' and 'Female'; without it they would widen to
 * string and no longer tell the compiler which values can be chosen.
 */
const sexes = [
  { value: 'Male' as const, label: '男' },
  { value: 'Female' as const, label: '女' },
]

/**
 * Stands outside the component because it depends on no props, and all document cards share it.
 */
const proofTypes: PickerList<CertificateType> = {
  title: '证件类型',
  // A reply without `ProofTypes` counts as an empty list, and types marked `Invalid` are left out.
  // Of two types, one with `Invalid` true and one without the field, only the second is offered.
  rows: async () =>
    mapReply(await CertificateInfo.getList({ ProductCategoryID: ProductCategoryEnum.Domestic_Ticket }), (reply) =>
      (reply.ProofTypes ?? []).filter(({ Invalid }) => !Invalid),
    ),
  // The same code identifies the choice elsewhere in this step: it is the value given to the form,
  // it is passed to the number field, and 'ID' hides the expiry date.
  keyOf: ({ TypeCode }) => TypeCode,
  textOf: ({ Name }) => Name,
}

/** Who the new colleague is. */
export const StepOne = observer(({ store, onBack, onConfirm }: StepProps) => {
  // One form for the life of the step. A field takes part in validation by spreading `getField`
  // with its present value; sex, employee number and airline cards are passed without it and so do
  // not hold up the next button.
  const [form] = useState(() => new Form())
  // `change` is taken off the store and called bare, so it must stay bound. It receives just the
  // fields that differ, such as `{ Name }`.
  const { info, change } = store
  // Document and airline cards are keyed by position: when the second of three is removed, the
  // third takes over its key, so inputs must draw their values from the store and not from state
  // of their own. The first of each kind has no delete button. The birthday belongs to the person,
  // so editing it in one document card changes it in all of them. The expiry date is also asked
  // for while no type is chosen, because undefined differs from 'ID'. The employee number sits in
  // the first airline card and needs at least one card to appear.
  return (
    <StepPage
      step={0}
      buttons={[{ text: '下一步', primary: true, onClick: () => form.validateFields() && onConfirm() }]}
      onBack={onBack}
    >
      <Card title="基本信息" required rows>
        <InputItem label="姓名" {...form.getField(info.Name)} onChange={(Name) => change({ Name })} />
        {store.hasPassport && (
          <>
            <EnglishNameItem
              label="姓(拼音)"
              placeholder="Last Name"
              {...form.getField(info.LastNameEn)}
              onChange={(LastNameEn) => change({ LastNameEn })}
            />
            <EnglishNameItem
              label="名(拼音)"
              placeholder="First Name"
              {...form.getField(info.FirstNameEn)}
              onChange={(FirstNameEn) => change({ FirstNameEn })}
            />
          </>
        )}
        <RadioItem label="性别" list={sexes} value={info.Sex} onChange={({ value }) => change({ Sex: value })} />
        <NationalityItem
          label="国籍"
          {...form.getField(info.country.Code)}
          text={info.country.CName}
          onChange={(country) => change({ country })}
        />
        <PhoneItem
          {...form.getField(info.phone)}
          errorInfo="手机号码格式不正确"
          areaCode={info.areaCode}
          onAreaCode={(areaCode) => change({ areaCode })}
          onChange={(phone) => change({ phone })}
        />
        <InputItem
          label="电子邮箱"
          type="email"
          {...form.getField(info.email, 'email')}
          onChange={(email) => change({ email: email.trim() })}
        />
        <OrganizeItem
          label="所属组织"
          {...form.getField(info.department?.DepartmentCode ?? '')}
          text={info.department?.NameCn}
          onChange={(department) => change({ department })}
        />
      </Card>
      {info.proofs.map((proof, index) => (
        <Card
          key={index}
          title="证件信息"
          required
          rows
          rightContent={
            index > 0 && (
              <Button kind="link" onClick={() => store.removeProof(proof)}>
                删除
              </Button>
            )
          }
        >
          <ListPickerItem
            label="证件类型"
            {...form.getField(proof.type?.TypeCode ?? '')}
            text={proof.type?.Name}
            list={proofTypes}
            onChange={(type) => store.chooseProofType(proof, type)}
          />
          <ProofNumberItem
            type={proof.type?.TypeCode ?? ''}
            {...form.getField(proof.number)}
            onChange={(number) => store.setProofNumber(proof, number)}
          />
          <BirthdayItem {...form.getField(info.Birthday)} onChange={(Birthday) => change({ Birthday })} />
          {proof.type?.TypeCode !== 'ID' && (
            <DatePicker
              label="有效期"
              {...form.getField(proof.endDate)}
              onChange={(date) => store.setEndDate(proof, date)}
            />
          )}
        </Card>
      ))}
      <Button kind="link" onClick={store.addProof}>
        新增一个证件
      </Button>
      {info.cards.map((card, index) => (
        <Card
          key={index}
          title="其它信息"
          rows
          rightContent={
            index > 0 && (
              <Button kind="link" onClick={() => store.removeCard(card)}>
                删除
              </Button>
            )
          }
        >
          {index === 0 && (
            <InputItem
              label="员工编号"
              value={info.ThirdPartyID}
              onChange={(ThirdPartyID) => change({ ThirdPartyID })}
            />
          )}
          <InputItem label="航司卡" value={card.Name} onChange={(Name) => store.changeCard(card, { Name })} />
          <InputItem label="航司卡号" value={card.Value} onChange={(Value) => store.changeCard(card, { Value })} />
        </Card>
      ))}
      <Button kind="link" onClick={store.addCard}>
        新增一个航司卡
      </Button>
    </StepPage>
  )
})
