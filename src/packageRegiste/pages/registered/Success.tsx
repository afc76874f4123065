import { AtModal } from '~/components/kit/popups/AtModal'
import { settings } from '~/platform/settings'
import styles from './registered.module.css'

interface SuccessProps {
  /** What could not be set up for the company, in a sentence; empty when nothing is missing. */
  missing: string
  onConfirm: () => void
  onClose: () => void
}

/** Says that the company is registered, and what its trial account can do. */
export const Success = ({ missing, onConfirm, onClose }: SuccessProps) => (
  <AtModal
    title="注册成功"
    showClose
    action={[{ text: '立即体验', primary: true, onClick: onConfirm }]}
    onClose={onClose}
  >
    <div className={styles.success}>
      <img src={`${settings.imageDomain}pophead.png`} alt="" />
      <p>
        新注册体验账号仅支持<em>现付</em>，
      </p>
      <p>
        开通企业<em>月结支付</em>需申请入驻。
      </p>
      {missing && <p>{missing}</p>}
    </div>
  </AtModal>
)
