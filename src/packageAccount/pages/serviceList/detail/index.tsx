/*
 * Shows one service ticket and the steps it has gone through. The ticket's ID comes from the
 * page's address; the reply is checked and its steps are sorted before an Asked holds them for
 * AskedView. The markup relies on that order, because it styles the last step as the latest.
 */
import { useEffect } from 'react'
import { ServiceItem } from '~/components/afterSales/serviceTickets/ServiceItem'
import { Timeline } from '~/components/afterSales/Timeline'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { TelTraffic } from '~/services/afterSales/afterSales'
import { Asked } from '~/services/core/async/Asked'
import { mapReply, refused } from '~/services/core/backend/reply'
import { formatTime, momentOf } from '~/services/core/values/dates'
import styles from './detail.module.css'

/** The ticket, its steps from the first to the latest. */
async function getTelephoneTrafficOrderByID(ID = '') {
  const reply = await TelTraffic.getTelephoneTrafficOrderByID({ ID })
  // An answer that succeeds without a ticket is turned into a refusal here; otherwise reading
  // OperateIdeas of a missing ticket would throw below.
  if (reply.ok && !reply.value.TrafficOrder) return refused('无法找到该服务单')
  // A ticket without steps gets an empty list, so the page can map over it unchecked. Subtracting
  // the moments sorts ascending: a step from 09:00 comes before one from 10:00.
  return mapReply(reply, ({ TrafficOrder }) => ({
    ...TrafficOrder,
    OperateIdeas: (TrafficOrder.OperateIdeas ?? []).sort(
      (one, other) => momentOf(one.EffectiveStart) - momentOf(other.EffectiveStart),
    ),
  }))
}

export default HOC()(function ServiceDetail() {
  const detail = useModel(
    () => {
      // Read once, when the model is made, so later loads ask for the same ticket even if another
      // page has become the current one.
      const { id } = currentPage().query
      return new Asked(() => getTelephoneTrafficOrderByID(id))
    },
    (asked) => asked.load(),
  )
  // load is handed over without its object, so it must be bound. What onShow returns becomes the
  // cleanup of the effect.
  useEffect(() => onShow(detail.load), [detail])
  // With three steps, place 2 equals steps.length - 1 and gets the latest style, while 0 and 1 get
  // the earlier one.
  return (
    <Page>
      <Navbar>服务单详情</Navbar>
      <AskedView keepsValue asked={detail}>
        {(ticket) => (
          <Cards>
            <ServiceItem item={ticket} />
            <Card title="处理流程">
              <Timeline>
                {ticket.OperateIdeas.map(({ UserName, StatusCName, EffectiveStart, Remark }, place, steps) => (
                  <li key={place}>
                    <div className={styles.step}>
                      <span>{UserName}</span>
                      <span className={place === steps.length - 1 ? styles.latest : styles.earlier}>{StatusCName}</span>
                      <time>{formatTime(EffectiveStart, 'YYYY-MM-DD HH:mm:ss')}</time>
                      {Remark && <p>{Remark}</p>}
                    </div>
                  </li>
                ))}
              </Timeline>
            </Card>
          </Cards>
        )}
      </AskedView>
    </Page>
  )
})
