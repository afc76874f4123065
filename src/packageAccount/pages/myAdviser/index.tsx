/*
 * Shows the travel advisers of the user's company as cards, with score, number of comments and a
 * button to call them. advisersOf fetches them, AskedRows keeps them, and AskedListView draws each
 * through renderRow or shows the note for an empty list.
 */
import { useUser } from '~/components/account/useUser'
import { BadgedFace } from '~/components/company/Face'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { makePhoneCall } from '~/platform/phoneCall'
import { Help } from '~/services/account/help'
import { faceUrl } from '~/services/company/faces'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply } from '~/services/core/backend/reply'
import type { Commissioner } from '~/services/methods/help'
import styles from './myAdviser.module.css'

/**
 * A reply without Commissioners becomes an empty list, so what follows can rely on an array. There
 * is no paging here: this one request, with a RowCount of 999, has to bring all that the page
 * shows.
 */
const advisersOf = async (CompanyCode: string) =>
  mapReply(await Help.advisers({ IsOnline: false, CompanyCode, RowCount: 999 }), (found) => found.Commissioners ?? [])

/**
 * Several fields may be missing. Without a portrait faceUrl gets an empty text, without a count 0
 * is shown, and without a phone number the call button is left out.
 */
const renderRow = ({ FullName, UserLogo, UserAVGScore, UserCommentCount, Phone }: Commissioner) => (
  <Card rows>
    <div className={styles.adviser}>
      <BadgedFace url={faceUrl(UserLogo ?? '')} badge={{ icon: 'done', color: 'var(--green)' }} />
      <div className={styles.text}>
        <h2>
          {FullName}
          <Tag tone="amber">
            <Iconfont icon="score" /> {UserAVGScore}
          </Tag>
        </h2>
        客户评论数：{UserCommentCount ?? 0}
      </div>
      {Phone && (
        <IconButton
          icon="phone-adviser"
          color="var(--blue)"
          label={`致电${FullName ?? ''}`}
          onClick={() => makePhoneCall(Phone)}
        />
      )}
      {/* There is no chat with a single adviser yet. */}
      <span className={styles.chat}>
        <Iconfont icon="chat-adviser" size={20} />
      </span>
    </div>
  </Card>
)

export default HOC()(function MyAdviser() {
  const { CorpCode } = useUser()
  // ask is given a function and not a running request, so the rows decide when the request is
  // made. The company is the one the user had when that function was created.
  const advisers = useModel(
    () => new AskedRows<Commissioner>(),
    (made) => made.ask(() => advisersOf(CorpCode)),
  )
  return (
    <Page>
      <Navbar>我的差旅顾问</Navbar>
      <AskedListView cards list={advisers} renderRow={renderRow} renderEmpty={<NoData text="暂无任何数据" />} />
    </Page>
  )
})
