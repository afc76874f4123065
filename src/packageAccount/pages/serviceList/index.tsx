/*
 * Lists the service tickets and leads to filtering them, opening one or writing a new one. One
 * store lives as long as the page and is shared with the filter sheet, which edits and reloads it.
 * A ticket written on the edit page reaches the list through onNewTicket, not through the
 * navigation back.
 */
import { useEffect, useState } from 'react'
import { ServiceItem } from '~/components/afterSales/serviceTickets/ServiceItem'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { FilterIcon } from '~/components/orders/FilterButton'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { onNewTicket } from '~/services/afterSales/serviceTickets/newTickets'
import { ServiceTicketStore } from '~/services/afterSales/serviceTickets/ServiceTicketStore'
import type { TrafficOrder } from '~/services/methods/afterSales'
import { TicketFilterSheet } from './TicketFilterSheet'

/**
 * Defined outside the component, so PagedListView gets the same function on each render.
 */
const renderTicket = (ticket: TrafficOrder) => (
  <ServiceItem
    item={ticket}
    isDefault={false}
    onClick={() => navigateTo({ url: pageUrl('/packageAccount/pages/serviceList/detail', { id: ticket.ID }) })}
  />
)

export default HOC()(function ServiceList() {
  // The store is made by an initialiser function, so later renders keep the first one together
  // with its filter and rows.
  const [store] = useState(() => new ServiceTicketStore())
  const [fliterVisible, setFliterVisible] = useState(false)
  // NewTicket announces a ticket that was sent or is in doubt, and the list then starts again from
  // its first page.
  useEffect(() => onNewTicket(store.reload), [store])
  return (
    <Page>
      <Navbar rightContent={<FilterIcon isFiltered={store.isFiltered} onClick={() => setFliterVisible(true)} />}>
        服务单
      </Navbar>
      <PagedListView cards grows list={store.trafficOrders} renderRow={renderTicket} />
      <BottomBar>
        <Button onClick={() => navigateTo({ url: '/packageAccount/pages/serviceList/edit' })}>创建服务单</Button>
      </BottomBar>
      {fliterVisible && <TicketFilterSheet store={store} onClose={() => setFliterVisible(false)} />}
    </Page>
  )
})
