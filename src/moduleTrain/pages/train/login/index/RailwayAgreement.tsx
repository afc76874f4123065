/*
 * Shows the terms of the railway authorisation in a popup without an action button, so closing it
 * reports no consent.
 */
import { AtModal } from '~/components/kit/popups/AtModal'
import styles from './login.module.css'

/**
 * Headings and clauses serve as React keys, so a clause must not occur twice in its article.
 * Clause numbers come from the array position: inserting a clause renumbers those after it.
 */
const articles = {
  '第一条 费用说明': [
    '订单费用包括车票票款，以及您选择购买的保险费用，均按每张车票计算。',
    '代购车票时按每张车票收取铁路客票代售服务费；选择送票的，另收配送费。',
    '在车站或代售点取票时，可能按每张车票另行收取手续费，以车站或代售点的规定为准。',
    '同一订单中，同一乘车日期、车次和席别的车票最多可购买5张。',
  ],
  '第二条 取票说明': [
    '使用居民身份证购票的，可凭购票时使用的身份证原件，在车站售票窗口、自动售（取）票机或代售点取票。',
    '使用其他有效证件购票的，请凭购票时使用的证件原件和订单号，在车站售票窗口取票。',
    '可用于购票和取票的证件包括：居民身份证、护照、港澳居民来往内地通行证、台湾居民来往大陆通行证。',
  ],
}

/** What the user agrees to by letting the service buy through their railway account. */
export const RailwayAgreement = ({ onClose }: { onClose: () => void }) => (
  <AtModal wide showClose showAction={false} title="火车票12306会员授权协议" onClose={onClose}>
    {Object.entries(articles).map(([heading, clauses]) => (
      <section key={heading} className={styles.article}>
        <h3>{heading}</h3>
        {clauses.map((clause, place) => (
          <p key={clause}>
            {place + 1}. {clause}
          </p>
        ))}
      </section>
    ))}
  </AtModal>
)
