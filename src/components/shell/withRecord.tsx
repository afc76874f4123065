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
  /** The name under which visits of the page are reported, where that is not its title; false reports none. */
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
    const [reading] = useState(read)
    const [found, setFound] = useState<{ record?: Record }>()
    // Most records are there before the first frame; only while the database looks for one does the page say so.
    const [isSlow, setSlow] = useState(false)
    useEffect(() => {
      const timer = setTimeout(() => setSlow(true))
      void reading.then((record) => {
        clearTimeout(timer)
        setFound({ record })
      })
      if (track) QlpTrack(track)
      return () => clearTimeout(timer)
    }, [reading])
    if (found?.record) return <Content booking={found.record} />
    if (!found && !isSlow) return null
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
