/*
 * Fetches the agreement texts through `readAgreements` and draws the sections of the one asked
 * for. An `Asked` holds the request: loading starts after the first render, a failure offers a
 * retry with the same `load`, and until texts are there the loading state stands in. The policy
 * differs from the agreement in its heading and in the permission notes that may be set among its
 * sections.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, useEffect, useState } from 'react'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Loading } from '~/components/kit/lists/Loading'
import { RichText } from '~/components/kit/text/RichText'
import { systemName } from '~/platform/system'
import { Asked } from '~/services/core/async/Asked'
import styles from './AgreementContent.module.css'
import { type Agreement, type AgreementSource, readAgreements } from './Agreements'

export const titles = { agreement: '服务协议', policy: '隐私政策' }

export interface AgreementContentProps {
  text: Agreement
  /** Whose version is shown; without it the one for this phone's app, or for a browser. */
  source?: AgreementSource
  /** The policy also tells what the Android app may ask for. */
  hasPermissionNotes?: boolean
}

/**
 * Drawn after the policy's eleventh section (`index` 10), so a shorter policy shows none of them.
 * Each entry is also its React key and has to stay unique; the empty one becomes a line break.
 */
const permissionNotes = [
  '您在使用Sorvik差旅时可能会获取您终端设备的如下权限：',
  '1、存储权限',
  'WRITE_EXTERNAL_STORAGE READ_EXTERNAL_STORAGE 用于您在设置头像、发送或保存文件图片；我们会需要读取、修改或者删除SD卡中的内容',
  '2、位置信息权限',
  'ACCESS_COARSE_LOCATION ACCESS_FINE_LOCATION  用于您在使用酒店搜索时，我们会获取您的定位用于搜索您附近的酒店',
  '',
  '3、CALL_PHONE 联系客服或者进行咨询时，我们会使用此权限进行拨打电话',
]

/** The service agreement or the privacy policy, read anew each time it is opened. */
export const AgreementContent = observer(function AgreementContent({
  text,
  source = systemName() ? '' : 'qel5_mevar',
  hasPermissionNotes = systemName() === 'AndroidOS',
}: AgreementContentProps) {
  // Bound to the first `source` and `text`: to show another text, the component has to be mounted
  // anew.
  const [agreements] = useState(() => new Asked(() => readAgreements(source, text)))
  useEffect(() => void agreements.load(), [agreements])
  const { value: texts, state, message, load } = agreements
  // Tested before `texts`, since a failed first load has no texts either and would otherwise look
  // like endless loading.
  if (state === 'failed') return <FailedState text={message} onRetry={load} />
  if (!texts) return <Loading page />
  const isPolicy = text === 'policy'
  return (
    <article className={styles.text}>
      {isPolicy && <p className={styles.heading}>{texts.policyTitle}</p>}
      {(texts[text] ?? []).map(({ title, content }, index) => (
        <Fragment key={index}>
          <h3>{title}</h3>
          <RichText content={content} />
          {isPolicy && hasPermissionNotes && index === 10 && (
            <div className={styles.notes}>
              {permissionNotes.map((note) => (
                <p key={note}>{note || <br />}</p>
              ))}
            </div>
          )}
        </Fragment>
      ))}
    </article>
  )
})
