import type { Form } from '~/components/kit/forms/Form'
import type { DestinationCity } from '~/services/places/DestinationCity'
import type { Journey } from './Journey'

/** What the rows of each kind of journey are given. */
export interface JourneyFieldsProps {
  journey: Journey
  form: Form
  /** Where the user is, once that is known. */
  position?: DestinationCity
}
