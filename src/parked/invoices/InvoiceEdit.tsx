/*
 * Edits a draft of an invoice title and hands it to the owner on save. The draft and the chosen
 * kind are separate states, joined when the button is tapped. Nothing is checked or stored here,
 * and closing is up to the owner, so the draft remains on screen if saving fails.
 */
import { useState } from 'react'
import type { InvoiceTitleDraft } from '~/components/invoices/InvoiceTitles'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { TitleKind } from '~/services/codes/invoices'

/**
 * Two entries share TitleKind.Company, so the radio row needs a value of its own, 0 to 2, to tell
 * them apart.
 */
const kinds = [
  { value: 0, label: '个人', type: TitleKind.Personal },
  { value: 1, label: '公司', type: TitleKind.Company },
  { value: 2, label: '政府机关事业单位', type: TitleKind.Company },
] as const

interface InvoiceEditProps {
  /** The title to edit; without it a new one is entered. */
  value?: InvoiceTitleDraft
  onBack: () => void
  /** The owner saves the title and then closes the editor. The backend judges what was typed. */
  onChange: (title: InvoiceTitleDraft) => void
}

/**
 * Has no ID, which is what makes the heading say '新增' instead of '编辑'.
 */
const blank: InvoiceTitleDraft = { InvoiceTypeID: TitleKind.Personal, Headline: '', TaxpayerIDNr: '', IsDefault: false }

/** Edits an invoice title; drawn while it is open. */
export function InvoiceEdit({ value = blank, onBack, onChange }: InvoiceEditProps) {
  // The value passed in is read on the first render only; to edit another title the component must
  // be mounted anew.
  const [draft, setDraft] = useState(value)
  // InvoiceTypeID doesn't distinguish a company from a public institution, so any title that isn't
  // personal opens as entry 1, '公司'. The choice is kept outside the draft, whose InvoiceTypeID
  // stays as it was until saving overwrites it with kind.type.
  const [kind, setKind] = useState<(typeof kinds)[number]>(kinds[value.InvoiceTypeID === TitleKind.Personal ? 0 : 1])
  const title = `${value.ID ? '编辑' : '新增'}发票抬头`
  // Merges one changed field into a copy, so the value passed in is never altered.
  const change = (part: Partial<InvoiceTitleDraft>) => setDraft({ ...draft, ...part })
  return (
    <PopupPage
      title={title}
      onBack={onBack}
      footer={
        <BottomBar>
          <Button onClick={() => onChange({ ...draft, InvoiceTypeID: kind.type })}>保存</Button>
        </BottomBar>
      }
    >
      <Cards>
        <Card rows>
          <RadioItem label="发票类型" list={[...kinds]} value={kind.value} onChange={setKind} />
          <InputItem
            label="抬头"
            required
            placeholder={`${kind.label}名称`}
            value={draft.Headline}
            onChange={(Headline) => change({ Headline })}
          />
          <InputItem
            label="税号"
            required
            placeholder="纳税人识别号"
            value={draft.TaxpayerIDNr ?? ''}
            onChange={(TaxpayerIDNr) => change({ TaxpayerIDNr })}
          />
          <CheckItem
            position="right"
            transparent
            checked={draft.IsDefault}
            onChange={() => change({ IsDefault: !draft.IsDefault })}
          >
            设为默认
          </CheckItem>
        </Card>
      </Cards>
    </PopupPage>
  )
}
