import type { Form } from '~/components/kit/forms/Form'
import type { DestinationCity } from '~/services/places/DestinationCity'
import type { JourneyForm } from './JourneyForm'

/** What the rows for each kind of journey are given. */
export interface JourneyFieldsProps {
  journey: JourneyForm
  form: Form
  /** Where the user is, once that is known. */
  position?: DestinationCity
}
