import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Loading } from '~/components/kit/lists/Loading'

/** The least that a page is made of. No page leads to it. */
export default function AboutSVK() {
  return (
    <Page>
      <Navbar />
      <Loading page />
    </Page>
  )
}
