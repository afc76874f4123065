/*
 * Shows the user's messages with two modes: reading, with an unread filter in the title, and
 * managing, with ticks and a bar to mark or delete. A MessageCentre holds the mode, ticks and
 * loaded rows; the page passes its methods on as handlers and draws what it returns. Helpers and
 * the desk row disappear while managing.
 */
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { classes } from '~/components/kit/classes'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { keepBackKey } from '~/platform/layers'
import { hasRight } from '~/services/core/session/permissions'
import { DeskRow, HelperCard } from './Helpers'
import { MessageCentre } from './MessageCentre'
import { MessageRow } from './MessageRow'
import styles from './messages.module.css'

export default HOC()(function MessagesPage() {
  // The centre is made first and then asked for its first page; later pages come from scrolling,
  // retrying or the centre itself when its list runs empty.
  const centre = useModel(
    () => new MessageCentre(),
    (made) => made.loadMore(),
  )
  const { isSelectionMode } = centre
  const leave = () => centre.manage(false)
  // While managing, the back key ends that mode. What keepBackKey returns becomes the effect's
  // cleanup, so React runs it when the mode ends or the page closes.
  useEffect(() => (isSelectionMode ? keepBackKey(leave) : undefined), [isSelectionMode])

  // This `message` is the text of a failed load, not one of the inbox's messages. The state 'idle'
  // counts as loading below, so that a list not yet requested does not pass for an empty one.
  const { state, message } = centre.inbox.messages
  // The filter and the managing mode share one field, so managing drops the unread filter, and
  // leaving it returns to the full inbox.
  const isUnread = centre.filterTab === 'unread'
  // Without this right HelperCard itself leads to the service desk, which is why DeskRow is added
  // only with it.
  const hasAssistant = hasRight('ProductBooking_AI')
  // Handlers such as centre.markRead can be passed bare because MessageCentre binds its methods.
  // Scrolling gets no handler unless hasMore holds, which also requires the state 'ready', so it
  // cannot start a second load during one.
  return (
    <Page>
      <Navbar
        isDefault={false}
        onBack={isSelectionMode ? leave : undefined}
        rightContent={
          <button type="button" className={styles.manage} onClick={() => centre.manage(!isSelectionMode)}>
            {!isSelectionMode && <Iconfont icon="manage" size={16} />}
            {isSelectionMode ? '完成' : '管理'}
          </button>
        }
      >
        {isSelectionMode ? (
          '消息中心'
        ) : (
          <button type="button" className={styles.title} aria-pressed={isUnread} onClick={centre.toggleUnread}>
            消息中心
            <Iconfont
              icon={isUnread ? 'tab-messages-active' : 'tab-messages'}
              size={18}
              color={isUnread ? 'var(--coral)' : undefined}
            />
          </button>
        )}
      </Navbar>
      <Cards className={styles.cards}>
        {!isSelectionMode && <HelperCard hasAssistant={hasAssistant} />}
        <section className={classes(styles.card, styles.list)}>
          {!isSelectionMode && hasAssistant && <DeskRow />}
          <ListView
            grows
            data={centre.messages}
            renderRow={(row) => <MessageRow message={row} centre={centre} />}
            isLoading={state === 'idle' || state === 'loading'}
            failure={state === 'failed' ? message : undefined}
            onRetry={centre.loadMore}
            onScrollToLower={centre.hasMore ? centre.loadMore : undefined}
            renderEmpty={<NoData text={isUnread ? '暂无未读消息' : '暂无消息'} />}
            skeleton={<Skeleton rows={5} action={false} />}
          />
        </section>
      </Cards>
      {isSelectionMode && (
        <BottomBar start={<CheckBox label="全选" checked={centre.selectAll} onChange={centre.toggleAll} />}>
          <Button kind="second" onClick={centre.markRead}>
            标记已读
          </Button>
          <Button onClick={centre.remove}>删除</Button>
        </BottomBar>
      )}
    </Page>
  )
})
