import { AtModal } from '~/components/kit/popups/AtModal'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import styles from './rideParts.module.css'

interface RideQuestionProps {
  /** The question, and a note under it; without the two the dialog asks whether the ride is to be cancelled. */
  question?: string
  note?: string
  /** The address of the folder with the dialog's picture. */
  folder?: string
  onConfirm?: () => void
  onClose: () => void
}

/** A dialog about a cancellation. Draw it while it is open. */
export function RideQuestion(props: RideQuestionProps) {
  const {
    question = '确认取消订单？',
    note = '当前打车人数较多，请耐心等待',
    folder = QlpCarApi.globalData.imageDomain,
  } = props
  return (
    <AtModal onConfirm={props.onConfirm} onClose={props.onClose}>
      <div className={styles.question}>
        <img src={`${folder}delOrder.png`} alt="" />
        <strong>{question}</strong>
        {note}
      </div>
    </AtModal>
  )
}
