/*
 * Lists the journeys of one kind from an application, each with a button that leads to its
 * booking. The model reads the application when the page starts, and the rows follow from it.
 * Reading and failing are left to the view around the list, so the list itself deals only with a
 * finished answer.
 */
import { JourneyMark } from '~/components/applications/JourneyMark'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Accordion } from '~/components/kit/display/Accordion'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { journeyType } from '~/services/applications/bookingTripByDefault'
import { SelectTrip } from './SelectTrip'
import styles from './selectTrip.module.css'
import { groupNames } from './tripRows'

export default HOC()(function SelectTripPage() {
  // The constructor only prepares the request; `load` is what sends it.
  const page = useModel(
    () => new SelectTrip(),
    ({ note }) => note.load(),
  )
  const { code, rows } = page

  // Passed to the view as a function, so the list is built only when the view calls it.
  function content() {
    // Covers an unknown code as well as an application without journeys of this kind. Past this
    // check `code` is defined, which the heading relies on.
    if (!code || rows.length === 0) return <NoData />
    // An expired journey differs only in the style of its title and keeps its booking button. The
    // index can serve as key because the rows hold no state of their own.
    return (
      <Cards>
        <Card>
          <Accordion
            accordion
            showArrow
            renderHeader={
              <span className={styles.group}>
                <JourneyMark type={journeyType(code)} />
                {groupNames[code]}
              </span>
            }
          >
            <ul>
              {rows.map((row, index) => (
                <li key={index} className={styles.trip}>
                  <div className={styles.texts}>
                    <h2 className={row.isExpired ? styles.expired : styles.day}>{row.title}</h2>
                    <p className={styles.dates}>{row.dates}</p>
                    <p>{row.places}</p>
                    {row.remark && <p className={styles.remark}>备注：{row.remark}</p>}
                  </div>
                  <Button kind="row" onClick={() => page.book(row)}>
                    预订
                  </Button>
                </li>
              ))}
            </ul>
          </Accordion>
        </Card>
      </Cards>
    )
  }
  return (
    <Page>
      <Navbar>选择行程</Navbar>
      <AskedView asked={page.note} placeholder={<Skeleton rows={4} avatar={false} />}>
        {content}
      </AskedView>
    </Page>
  )
})
