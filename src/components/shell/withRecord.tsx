import { type FunctionComponent, useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { HOC } from './HOC'

interface RecordOptions<Record> {
  read: () => Promise<Record | undefined>
  /** What the page reports itself as, where that is not its title; false reports nothing. */
  track?: string | false
  /** What to do without the record. */
  gone: { text: string; action: string; leave: () => void }
}

/** A page that needs a record which another page has left. */
export const withRecord = <Record,>(
  title: string,
  { read, track = title, gone }: RecordOptions<Record>,
  Content: FunctionComponent<{ booking: Record }>,
) =>
  HOC()(function RecordPage() {
    // The storage looks for it while the page is drawn.
    const [reading] = useState(read)
    const [found, setFound] = useState<{ record?: Record }>()
    useEffect(() => {
      void reading.then((record) => setFound({ record }))
      if (track) QlpTrack(track)
    }, [reading])
    if (found?.record) return <Content booking={found.record} />
    return (
      <Page>
        <Navbar>{title}</Navbar>
        <ListView
          cards
          data={[]}
          renderRow={() => null}
          isLoading={!found}
          renderEmpty={
            <NoData text={gone.text}>
              <Button kind="row-second" onClick={gone.leave}>
                {gone.action}
              </Button>
            </NoData>
          }
        />
      </Page>
    )
  })
