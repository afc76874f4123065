/*
 * Gives a form a picker for the name under which the company is invoiced. The names are read for
 * the company of the session, and `matches` decides which of them fit a typed text.
 */
import type { FieldCheck } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { CostInfo } from '~/services/company/company'
import { mapReply } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import type { ResultOf } from '~/services/methods'

type Headline = NonNullable<ResultOf<'QelApi.Qel.Cost.BCHeadlineByCondition'>['BCHeadlines']>[number]

const list: PickerList<Headline> = {
  title: '公司抬头',
  placeholder: '请输入关键字搜索',
  groups: [{ title: '公司抬头簿', rows: [], header: true }],
  rows: async () => {
    // Asks for all names as one page, with the largest signed 32-bit integer as its size.
    const reply = await CostInfo.getBCHeadlineByCondition({
      HeadlineCompanyCode: sessionState.record?.CorpCode ?? '',
      PageSize: 2_147_483_647,
      PageCount: 1,
    })
    return mapReply(reply, ({ BCHeadlines }) => BCHeadlines ?? [])
  },
  // The form's value is compared with this name, not with the `DisplayName` that the rows show.
  keyOf: ({ HeadlineCompanyName }) => HeadlineCompanyName,
  textOf: ({ DisplayName }) => DisplayName,
  // Both sides are put in upper case, so "abc" finds "ABC Ltd".
  matches: ({ HeadlineCompanyName }, text) => HeadlineCompanyName.toUpperCase().includes(text.toUpperCase()),
}

interface InvoiceItemProps extends FieldCheck<string | null> {
  label?: string
  required?: boolean
  isEditing?: boolean
  onChange: (headline: Headline) => void
}

/** A form row that chooses under which of its names the company is invoiced; its value is that name. */
export const InvoiceItem = ({ label = '公司抬头', required = true, ...row }: InvoiceItemProps) => (
  <ListPickerItem {...row} label={label} required={required} list={list} />
)
