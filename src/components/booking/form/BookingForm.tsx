import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { BookToolbar, type PricedBooking } from '~/components/booking/BookToolbar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { Asked } from '~/services/core/async/Asked'
import { mapReply, type Reply } from '~/services/core/backend/reply'

interface BookingFormProps {
  store: PricedBooking
  /** Fills the store with what the form begins with. */
  load: () => Promise<Reply<unknown>>
  /** What is booked: it stands there at once. */
  head: ReactNode
  /** See `BookToolbar`. */
  showZero?: boolean
  /** The cards of the form, once `load` has answered. */
  children: (form: Form) => ReactNode
  /** "下一步", after the rows have passed their checks. */
  onNext: () => void
}

/** Stands in place of cards that are still loading. */
export const ComingCards = () => (
  <Card>
    <Skeleton rows={5} avatar={false} />
  </Card>
)

/** The page on which a booking is filled in. */
export const BookingForm = observer((props: BookingFormProps) => {
  const { store, load, head, showZero, children, onNext } = props
  const [form] = useState(() => new Form())
  const ready = useModel(
    () => new Asked(async () => mapReply(await load(), () => form)),
    (asked) => asked.load(),
  )
  return (
    <Page>
      <Navbar>填写资料</Navbar>
      <Cards>
        {head}
        <AskedView asked={ready} placeholder={<ComingCards />}>
          {children}
        </AskedView>
      </Cards>
      {ready.state === 'ready' && (
        <BookToolbar {...{ store, showZero }} isEditing onSubmit={() => form.validateFields() && onNext()} />
      )}
    </Page>
  )
})
