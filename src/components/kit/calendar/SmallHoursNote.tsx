import { Tips } from '~/components/kit/display/Tips'

interface SmallHoursNoteProps {
  /** Above a calendar. */
  wide?: boolean
  className?: string
}

/** Why a stay begins and ends on the same day. */
export const SmallHoursNote = (looks: SmallHoursNoteProps) => (
  <Tips {...looks} icon="small-hours">
    当前已过0点，已选择今天凌晨06:00前入住，中午离店，如需调整，请重新选择日期!
  </Tips>
)
