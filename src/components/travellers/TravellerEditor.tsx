/*
 * Draws the form for one traveller and hands the saved record to the caller. A TravellerEdit model
 * holds what was typed and a Form checks the fields. The rows write to the model, and the observer
 * draws them again from it. Submitting checks the fields first, then lets the model save, and
 * calls `onConfirm` only with a record that came back. Which rows appear depends on the type of
 * the present document.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { BirthdayItem } from '~/components/kit/pickers/BirthdayItem'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { NationalityItem } from '~/components/places/NationalityItem'
import { PhoneItem } from '~/components/places/PhoneItem'
import { categoryOf } from '~/services/travellers/travellers'
import { type CertificateRecord, isNamedInEnglish } from '~/services/travellers/tripCertificate'
import { ProofItem } from './certificates/ProofItem'
import { ProofNumberItem } from './certificates/ProofNumberItem'
import type { EditedTraveller } from './EditedTraveller'
import { EnglishNameItem } from './EnglishNameItem'
import { SexItem } from './SexItem'
import { TravellerEdit } from './TravellerEdit'

interface TravellerEditorProps<Traveller> {
  /**
   * The model keeps the object it got at mount; only the list of documents is read again from this
   * prop at each render.
   */
  edited: EditedTraveller<Traveller>
  /** The document to begin with. */
  certificate: CertificateRecord
  /** 0 within the country. */
  ticketType: number
  onBack: () => void
  /** The record as it was saved. */
  onConfirm: (traveller: Traveller) => void
}

/** The form for whoever travels, employee or not: the person, and the document of the trip. */
export const TravellerEditor = observer(
  <Traveller,>({ edited, certificate, ticketType, onBack, onConfirm }: TravellerEditorProps<Traveller>) => {
    // Created once per mount, so new `edited` or `certificate` props do not reset what was typed.
    // To edit another traveller, the component must be mounted anew, for example under another
    // `key`.
    const [model] = useState(() => new TravellerEdit(edited, certificate))
    // Kept for the life of the editor, since `submit` must ask the same Form that gave the rows
    // their fields.
    const [form] = useState(() => new Form())
    // An effect may return only a cleanup function, so `void` drops the promise. Until the names
    // arrive, the country row shows the code.
    useEffect(() => void model.loadCountries(), [model])
    // `change` can be taken off the model because the model binds its methods. `document` must be
    // read at each render: choosing another type replaces the whole object.
    const { draft, document, change } = model

    async function submit(): Promise<void> {
      // With an invalid field the model is not asked to save.
      if (!form.validateFields()) return
      const saved = await model.save()
      // Without a record the editor stays open and keeps what was typed.
      if (saved) onConfirm(saved)
    }

    // A hidden row does not clear its value. A nationality chosen under 'PP' is still in the draft
    // after a change to 'ID', and the last day stays in the document.
    return (
      <PopupPage
        title="编辑旅客"
        onBack={onBack}
        footer={<Toolbar buttonList={[{ text: '提交', primary: true, onClick: submit }]} />}
      >
        <Cards>
          <Card title="基本信息" required rows>
            <InputItem label="姓名" {...form.getField(draft.name)} onChange={(name) => change({ name })} />
            {isNamedInEnglish(document.type) && (
              <>
                <EnglishNameItem
                  label="姓(拼音)"
                  placeholder="Last Name"
                  {...form.getField(draft.lastNameEn)}
                  onChange={(lastNameEn) => change({ lastNameEn })}
                />
                <EnglishNameItem
                  label="名(拼音)"
                  placeholder="First Name"
                  {...form.getField(draft.firstNameEn)}
                  onChange={(firstNameEn) => change({ firstNameEn })}
                />
              </>
            )}
            <SexItem value={draft.sex} onChange={(sex) => change({ sex })} />
            {document.type === 'PP' && (
              <NationalityItem
                label="国籍"
                {...form.getField(draft.nationality)}
                text={model.countryName}
                onChange={({ Code }) => change({ nationality: Code })}
              />
            )}
            <PhoneItem
              {...form.getField(draft.phone)}
              areaCode={draft.areaCode}
              onAreaCode={(areaCode) => change({ areaCode })}
              onChange={(phone) => change({ phone })}
            />
          </Card>
          <Card title="证件信息" required rows>
            <ProofItem
              label="证件类型"
              isEditing
              {...form.getField(document.typeName)}
              ProductCategoryID={categoryOf(ticketType)}
              credentials={edited.certificates}
              selectedCertificate={certificate}
              onChange={model.chooseDocument}
            />
            <ProofNumberItem type={document.type} {...form.getField(document.number)} onChange={model.setNumber} />
            <BirthdayItem {...form.getField(draft.birthday)} onChange={(birthday) => change({ birthday })} />
            {document.type !== 'ID' && (
              <DatePicker label="有效期" {...form.getField(document.endDate)} onChange={model.setEndDate} />
            )}
          </Card>
        </Cards>
      </PopupPage>
    )
  },
)
