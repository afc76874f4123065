/*
 * Renders `TabBar` twice: without `current`, and with it set to 4.
 */
import { TabBar } from '~/components/shell/TabBar'
import { Sample } from './frame/Sample'

export default function TabBars() {
  return (
    <Sample bare name="TabBar">
      <TabBar />
      <br />
      <TabBar current={4} />
    </Sample>
  )
}
