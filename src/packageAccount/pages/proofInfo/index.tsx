/*
 * Lists the user's identity documents with masked numbers and leads to the editor page. Both a tap
 * on a row and the button at the bottom go through `openEditor`; no document is changed here.
 */
import { useUser } from '~/components/account/useUser'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { NoData } from '~/components/kit/lists/NoData'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { documentKindOf } from '~/services/account/documentKinds'
import { proofsNrToHide } from '~/services/core/values/mask'

/**
 * The type of `query` allows two forms: 0 adds a document and takes no index, 1 edits one and must
 * say which.
 */
const openEditor = (query: { type: 0 } | { type: 1; index: number }) =>
  navigateTo({ url: pageUrl('/packageAccount/pages/updataProofInfo/updataProofInfo', query) })

export default HOC()(function Proofinfo() {
  // A row is known to the editor only by its position in this list. Sorting or filtering before
  // `map` would make the index point to another document.
  const proofs = useUser().MyInfo.Result.Proofs ?? []
  return (
    <Page>
      <Navbar>证件信息</Navbar>
      {proofs.length === 0 ? (
        <NoData text="暂无证件" />
      ) : (
        <Cards>
          <Card rows>
            {proofs.map(({ Name, Value }, index) => (
              <InfoItem
                key={index}
                isEditing
                label={documentKindOf(Name).label}
                placeholder="请输入证件号码"
                value={proofsNrToHide(Value ?? '')}
                onClick={() => openEditor({ type: 1, index })}
              />
            ))}
          </Card>
        </Cards>
      )}
      <BottomBar>
        <Button onClick={() => openEditor({ type: 0 })}>新增</Button>
      </BottomBar>
    </Page>
  )
})
