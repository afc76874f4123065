import { type FunctionComponent, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import type { LoadCode } from '~/components/kit/popups/useCode'
import { withRecord } from '~/components/shell/withRecord'
import { navigateBack, type PageUrl } from '~/platform/navigation'
import type { BookingEntries, FilledIn } from '~/services/booking/bookingEntries'
import type { HandOff } from '~/services/core/navigation/HandOff'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { ComingCards } from './BookingForm'

const CONFIRM = 'confirm'

/** Opens the form's address a second time, above the form: the new page shows what was entered, to be confirmed. */
export const openConfirmation = <Props, Entries extends BookingEntries>(
  page: PageUrl,
  record: HandOff<FilledIn<Props, Entries>>,
  { props, entries }: { props: Props; entries: Entries },
) => record.open(page, { props, entries }, { request: JSON.stringify({ operate: CONFIRM }) })

/** The page that confirms. Its code, which also builds the order, is fetched when it is needed: the form does without. */
export function confirmationPage<Filled extends object>(load: LoadCode<Filled>): FunctionComponent<Filled> {
  const Content = lazyPart(
    load,
    <Cards>
      <ComingCards />
    </Cards>,
  )
  return (filled) => (
    <Page>
      <Navbar>确认资料</Navbar>
      <Content {...filled} />
    </Page>
  )
}

interface BookingSteps<Filled extends object> {
  Form: FunctionComponent
  /** What the form leaves by `openConfirmation`. */
  record: HandOff<Filled>
  /** Made by `confirmationPage`. */
  Confirmation: FunctionComponent<Filled>
  /** The name under which visits of the confirmation are reported; see `withRecord`. */
  track?: string | false
}

/** The two steps of a booking that share one address: its form, and the page that confirms it. */
export function bookingSteps<Filled extends object>(steps: BookingSteps<Filled>): FunctionComponent {
  const { Form, record, Confirmation, track = false } = steps
  const AfterForm = withRecord(
    '确认资料',
    {
      read: () => record.read(),
      track,
      gone: { text: '填写的资料已失效，请返回重新填写', action: '返回填写', leave: () => navigateBack() },
    },
    ({ booking }) => <Confirmation {...booking} />,
  )
  return function BookingPage() {
    const [isConfirming] = useState(() => QlpAPI.getRouterParams<{ operate: string }>().operate === CONFIRM)
    return isConfirming ? <AfterForm /> : <Form />
  }
}
