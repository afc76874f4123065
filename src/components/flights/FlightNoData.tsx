import { type ReactNode, useEffect, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { NoData } from '~/components/kit/lists/NoData'
import { settings } from '~/platform/settings'
import { sessionState } from '~/services/core/session/sessionState'
import type { StaffContact } from '~/services/methods/company'
import styles from './FlightNoData.module.css'

/** Who can help where the search does not; nobody when they cannot be asked. */
async function advisers(): Promise<StaffContact[]> {
  const QelCommissionerCompanyCode = sessionState.record?.CorpCode ?? ''
  const { EmployeeInfo } = await import('~/services/company/company')
  const reply = await EmployeeInfo.getOnlineStaffProfileGet({ UserCount: 2, QelCommissionerCompanyCode })
  return reply.ok ? (reply.value.StaffContacts ?? []) : []
}

interface FlightNoDataProps {
  /** False: the text only says to try another place or day, and not to check the company's sources of flights. */
  isDefault?: boolean
  children?: ReactNode
}

/** No flights were found. The travel advisers that are online stand below. */
export function FlightNoData({ isDefault = true, children }: FlightNoDataProps) {
  const [contacts, setContacts] = useState<StaffContact[]>([])
  useEffect(() => void advisers().then(setContacts, () => {}), [])
  return (
    <>
      <NoData
        text={
          isDefault
            ? '请确定客户经理是否为您配置好数据源，或所查询的路线是否有航班'
            : '当前航班暂无数据，请您更换目的地或日期重试'
        }
      >
        {children}
      </NoData>
      <div className={styles.contacts}>
        {contacts.map(({ UserCode, StaffName, UserCommentScore, UserServiceCount }) => (
          <Card key={UserCode}>
            <div className={styles.contact}>
              <img className={styles.face} src={`${settings.adviserImageHost}UserImg/${UserCode}/3`} alt="" />
              <div>
                <b className={styles.name}>{StaffName}</b>
                {UserCommentScore && <span className={styles.score}>{UserCommentScore.ObjectAVGScore}分</span>}
                {UserServiceCount && (
                  <p className={styles.counts}>
                    服务客户数：{UserServiceCount.CustomerServiceCount}&emsp;方案数：{UserServiceCount.FormulaCount}
                  </p>
                )}
              </div>
            </div>
          </Card>
        ))}
      </div>
    </>
  )
}
