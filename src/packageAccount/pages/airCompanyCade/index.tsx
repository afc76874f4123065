/*
 * Lists the airline cards in the signed-in user's MyInfo and opens the card editor, for a tapped
 * card or for a new one. A card is named to the editor by its position in Milescards, so rows are
 * left out while drawing and the list itself is never filtered.
 */
import { NoteRow } from '~/components/account/NoteRow'
import { useUser } from '~/components/account/useUser'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { NoData } from '~/components/kit/lists/NoData'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'

/**
 * The union ties index to type 1: an existing card cannot be opened without its position, nor a
 * new one with a position.
 */
const openEditor = (query: { type: 0 } | { type: 1; index: number }) =>
  navigateTo({ url: pageUrl('/packageAccount/pages/addAirCade/addAirCade', query) })

export default HOC()(function AirCompanyCade() {
  // With a first card that has no number and a second that has one, the single row drawn still
  // opens index 1.
  const cards = useUser().MyInfo.Result.Milescards ?? []
  return (
    <Page>
      <Navbar>航司常用卡</Navbar>
      {cards.length === 0 && <NoData text="暂无任何数据" />}
      {cards.some(({ Value }) => Value) && (
        <Cards>
          <Card rows>
            {/* A card without a number is not listed, but keeps its place. */}
            {cards.map(
              ({ AirwayShortName, Issuer, Name, Value }, index) =>
                Value && (
                  <NoteRow
                    key={index}
                    title={(AirwayShortName ? `(${AirwayShortName})` : '') + (Issuer || Name || '')}
                    note={`卡号：${Value}`}
                    icon="edit"
                    onClick={() => openEditor({ type: 1, index })}
                  />
                ),
            )}
          </Card>
        </Cards>
      )}
      <BottomBar>
        <Button onClick={() => openEditor({ type: 0 })}>新增</Button>
      </BottomBar>
    </Page>
  )
})
