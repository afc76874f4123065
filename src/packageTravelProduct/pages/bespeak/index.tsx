/*
 * Draws the page on which the day of use is chosen. The page query becomes a Bespeak, whose
 * product load also starts the calendar; the product's details, the calendar and the button that
 * submits the day appear once the product is there. Each later return to the page loads the
 * calendar again.
 */
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { AskedView } from '~/components/kit/lists/AskedView'
import { prepareRichText } from '~/components/kit/text/RichText'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { BaseCalendars } from '~/components/tours/detail/BaseCalendars'
import { ConsultBar } from '~/components/tours/detail/ConsultBar'
import { OptionLocs } from '~/components/tours/detail/OptionLocs'
import { TopContent } from '~/components/tours/detail/TopContent'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { Bespeak } from './Bespeak'

export default HOC()(function TravelProductBespeak() {
  const page = useModel(
    () => new Bespeak(currentPage().query),
    ({ product }) => product.load(),
  )
  // The days are read anew: users often come back because the day that they wanted has filled up.
  useEffect(() => {
    // A failed preparation is swallowed, so it neither stops the page nor ends as an unhandled
    // rejection.
    prepareRichText().catch(() => undefined)
    // The result of onShow is returned as the effect's cleanup, so the listener ends with the page
    // or its model.
    return onShow(() => void page.calendar.load())
  }, [page])
  return (
    <Page>
      <Navbar>预约使用</Navbar>
      <AskedView asked={page.product}>
        {(product) => (
          <>
            <TopContent product={product} />
            <Cards>
              <BaseCalendars calendar={page.calendar} isDefault={false} />
              <OptionLocs productDetail={product} />
            </Cards>
            <ConsultBar code={product.Code}>
              <Button onClick={page.onSubmit}>立即预约</Button>
            </ConsultBar>
          </>
        )}
      </AskedView>
    </Page>
  )
})
