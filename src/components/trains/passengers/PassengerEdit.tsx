/*
 * Loads one traveller into an editing model and shows it as a form in a popup page.
 * `PassengerEdit` owns the request and the buttons, and `Rows` draws the fields once a model
 * exists. Input goes through the model's form into its draft, and the save button hands the `save`
 * callback to the model. Leaving the page tells the parent whether a save is still in doubt.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tips } from '~/components/kit/display/Tips'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { AskedView } from '~/components/kit/lists/AskedView'
import { BirthdayItem } from '~/components/kit/pickers/BirthdayItem'
import { DateRange } from '~/components/kit/pickers/DateRange'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { EnglishNameItem } from '~/components/travellers/EnglishNameItem'
import { SexItem } from '~/components/travellers/SexItem'
import { Asked } from '~/services/core/async/Asked'
import { answered, mapReply } from '~/services/core/backend/reply'
import { toDay } from '~/services/core/values/dates'
import { proofName, proofTypes } from '~/services/trains/passengers/certificates'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import { editData, editedTrainPassenger } from './editedTravellers'
import styles from './passengers.module.css'
import { TrainPassengerEdit } from './TrainPassengerEdit'

/**
 * An observer of its own, because the model is first read inside the callback of `AskedView`.
 * Changes to the draft then redraw these rows without relying on the page around them.
 */
const Rows = observer(({ model }: { model: TrainPassengerEdit }) => {
  // The setters are taken off the form and called without it, so they must stay bound to it.
  // `document` is the paper being edited, apart from the personal data in `draft`. Spaces are
  // stripped before a number is stored: "AB 12 34" becomes "AB1234". A cleared expiry date is
  // stored as an empty string.
  const { draft, document, change, setNumber, setEndDate } = model.form
  return (
    <Cards>
      <Tips text="非身份证乘客请按证件上的姓名购票(如护照上有中文，请使用中文名购票)" />
      <Card rows>
        <InputItem required label="姓名" value={draft.name} onChange={(name) => change({ name })} />
        <InputItem
          required
          label="+86"
          type="phone"
          placeholder="非乘客本人手机无法出票"
          value={draft.phone}
          onChange={(phone) => change({ phone })}
        />
        <PickerItem
          required
          label="证件类型"
          placeholder="请选择"
          range={proofTypes}
          rangeKey="name"
          valueKey="typeCode"
          value={document.type}
          onChange={({ typeCode }) => model.chooseType(typeCode)}
        />
        <InputItem
          required
          label="证件号码"
          type="idcard"
          placeholder={`请输入${proofName(document.type)}`}
          value={document.number}
          onChange={(text) => setNumber(text.replace(/\s/g, ''))}
        />
        {model.lacksEnglishName && (
          <>
            <EnglishNameItem
              label="姓(拼音)"
              placeholder="Last Name"
              {...model.names.getField(draft.lastNameEn)}
              optional
              onChange={(lastNameEn) => change({ lastNameEn })}
            />
            <EnglishNameItem
              label="名(拼音)"
              placeholder="First Name"
              {...model.names.getField(draft.firstNameEn)}
              optional
              onChange={(firstNameEn) => change({ firstNameEn })}
            />
          </>
        )}
        {model.lacksSex && <SexItem value={draft.sex} onChange={(sex) => change({ sex })} />}
        <DateRange
          label="证件有效期"
          start={toDay()}
          value={[document.endDate]}
          onChange={([date = '']) => setEndDate(date)}
        />
        <BirthdayItem value={draft.birthday} onChange={(birthday) => change({ birthday })} />
      </Card>
    </Cards>
  )
})

/**
 * `PassengerList` uses both callbacks to close this page. It reloads its list after `save`, and
 * also after `onBack` when the outcome is in doubt.
 */
interface PassengerEditProps {
  /** An employee or an outside traveller; without one an outside traveller is added. */
  traveller?: TrainTraveller
  /** `isInDoubt`: somebody new may have been added although no answer has come. */
  onBack: (isInDoubt?: boolean) => void
  /** The traveller as saved; nothing for somebody new. */
  save: (traveller: TrainTraveller | undefined) => void
}

/**
 * Corrects or adds a traveller of a train. When their record could not be loaded nothing can be saved: that would empty
 * it.
 */
export default observer(function PassengerEdit({ traveller, onBack, save }: PassengerEditProps) {
  // The initializer runs once per mount, so the request keeps the traveller it started with.
  // Passing another one to a mounted page would not load that person; the page has to be mounted
  // anew.
  const [editing] = useState(
    () =>
      new Asked(async () => {
        // Somebody new needs no request. `answered` wraps an empty record as a reply, so both
        // cases take the same path through `mapReply`.
        const loaded = traveller
          ? await editData(traveller.Type, traveller.PersonCode ?? '')
          : answered(editedTrainPassenger())
        // The second argument tells the model that the person is new, which it can't see from the
        // record alone.
        return mapReply(loaded, (person) => new TrainPassengerEdit(person, !traveller))
      }),
  )
  // Loading starts after the first render. Until a model arrives `editing.value` is empty, which
  // keeps the save button disabled and makes `onBack` report no doubt.
  useEffect(() => void editing.load(), [editing])
  return (
    <PopupPage
      title={traveller ? '编辑乘客' : '添加乘客'}
      onBack={() => onBack(editing.value?.isInDoubt)}
      rightContent={
        <Button
          kind="link"
          className={styles.save}
          disabled={!editing.value}
          onClick={() => editing.value?.handerSave(save)}
        >
          保存
        </Button>
      }
    >
      <AskedView asked={editing}>{(model) => <Rows model={model} />}</AskedView>
    </PopupPage>
  )
})
