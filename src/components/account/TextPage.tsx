/*
 * Lays a text out under a title bar, and passes the title to `QlpTrack` after the first render and
 * again whenever the title changes.
 */
import { type ReactNode, useEffect } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { Prose } from './Prose'

/** A page that is only read. */
export function TextPage({ title, children }: { title: string; children: ReactNode }) {
  useEffect(() => QlpTrack(title), [title])
  return (
    <Page>
      <Navbar showBorder>{title}</Navbar>
      <Prose>{children}</Prose>
    </Page>
  )
}
