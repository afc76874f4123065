import { type ReactNode, useState } from 'react'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AtModal } from '~/components/kit/popups/AtModal'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { callServiceDesk, openServiceChat } from '~/services/messages/customerService'
import styles from './ConsultBar.module.css'

interface ConsultBarProps {
  /** The product's code, which a caller is asked for. */
  code: string
  /** A strip above the buttons. */
  note?: string
  /** The buttons that lead on. */
  children: ReactNode
}

/** The bottom bar of a product: the ways to ask about it, then the next step. */
export function ConsultBar({ code, note, children }: ConsultBarProps) {
  const [callPhoneVisible, setCallPhoneVisible] = useState(false)
  return (
    <BottomBar className={styles.bar}>
      {note && <p className={styles.note}>{note}</p>}
      <button type="button" className={styles.way} onClick={() => setCallPhoneVisible(true)}>
        <Iconfont icon="phone" size={20} />
        电话
      </button>
      <button type="button" className={styles.way} onClick={() => void openServiceChat(navigateTo)}>
        <Iconfont icon="chat-service" size={20} />
        和我聊
      </button>
      <div className={styles.steps}>{children}</div>
      {callPhoneVisible && (
        <AtModal
          title="电话咨询"
          showClose
          action={[{ text: '拨打电话', primary: true, onClick: callServiceDesk }]}
          onClose={() => setCallPhoneVisible(false)}
        >
          <div className={styles.call}>
            <b>产品编号：{code}</b>
            <p>为了更准确服务您的咨询，请记住产品编号</p>
            <b>呼叫 {settings.serviceHotline}</b>
            <p>7X24小时服务热线</p>
          </div>
        </AtModal>
      )}
    </BottomBar>
  )
}
