/*
 * Shows the usage guide by passing its imported sections to the shared text page.
 */
import { Sections } from '~/components/account/Prose'
import { TextPage } from '~/components/account/TextPage'
import { guide } from './guide'

export default function UseGuide() {
  return (
    <TextPage title="使用指南">
      <Sections sections={guide} />
    </TextPage>
  )
}
