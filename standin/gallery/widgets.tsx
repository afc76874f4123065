/*
 * Builds the gallery page for small display parts such as tips, countdowns, progress bars, journey
 * lines and swipe actions. Most samples are fixed, and their handlers share one function that does
 * nothing. Two values are state: the moment the page was mounted, from which the countdown ends
 * are reckoned, and whether the second swipe row is open, which the row reports back and the
 * sample's name displays.
 */
import { useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { CountDown } from '~/components/kit/display/CountDown'
import { JourneyEnds } from '~/components/kit/display/JourneyEnds'
import { JourneyTransfer } from '~/components/kit/display/JourneyTransfer'
import { Marquee } from '~/components/kit/display/Marquee'
import { ProgressBar } from '~/components/kit/display/ProgressBar'
import { Steps } from '~/components/kit/display/Steps'
import { Tips } from '~/components/kit/display/Tips'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AtSwipeAction } from '~/components/kit/lists/AtSwipeAction'
import { ShareAction } from '~/components/kit/popups/ShareAction'
import { Row, Sample } from './frame/Sample'

const none = () => {}
/**
 * Long on purpose of the sample: it is the text that runs inside `Marquee`.
 */
const policy = '您正在为陈思远、林若溪进行差旅预订最高舱位限制经济舱；机票须提前三天预订，经理级及以上可预订全价票'

export default function Widgets() {
  // `Date.now` is passed uncalled, so React calls it for the first render and keeps the result. If
  // it were read on each render, opening or closing the swipe row would push the ends further
  // away. From this moment, 100,000,000 ms is 1 day, 3 hours, 46 minutes and 40 seconds, 20,000 ms
  // is 20 seconds, and `now - 1` is already over, which brings up `timeoutText`.
  const [now] = useState(Date.now)
  // Starts open. The row gets this value as a prop and reports changes through `onOpened` and
  // `onClosed`; without writing them back, the prop would still say open after the row was closed.
  const [isOpened, setOpened] = useState(true)
  // In the list of transfers the key is set on each `JourneyTransfer` and then read again for the
  // `div` around it, because React looks for the key on the outermost element that `map` returns.
  return (
    <>
      <Sample bare name="Tips: blue with Marquee, red, amber with extra, showClose">
        <Tips wide>
          <Marquee>{policy}</Marquee>
        </Tips>
        <br />
        <Tips tone="red" text="证件不能为空，请补充" />
        <br />
        <Tips
          tone="amber"
          text="您所选的航班已违背差旅政策"
          extra={<IconButton icon="info" label="查看政策" size={18} onClick={none} />}
        />
        <br />
        <Tips showClose text="您正在为陈思远进行差旅预订，请确认出行人证件在有效期内，以免影响出行" />
      </Sample>
      <Sample name="CountDown: cards, plain with format, out">
        <Row>
          <CountDown end={now + 100_000_000} prefixContent="距结束" />
        </Row>
        <Row>
          <CountDown isCard={false} format="{h}时{m}分{s}秒" end={now + 20_000} suffixContent="后关闭" />
          <CountDown end={now - 1} timeoutText="已结束" />
        </Row>
      </Sample>
      <Sample name="ProgressBar">
        <ProgressBar percent={80} infoText="已抢" />
        <ProgressBar percent={35} />
      </Sample>
      <Sample name="JourneyEnds: a night flight, a stay">
        <JourneyEnds
          ends={[
            { time: '21:40', place: '虹桥国际机场T2' },
            { time: '00:55', offset: '+1', place: '首都国际机场T3' },
          ]}
        >
          <JourneyTransfer icon="plane" lower="计划" />
        </JourneyEnds>
        <JourneyEnds
          areDays
          ends={[
            { time: '05月03日', place: '入住' },
            { time: '05月06日', place: '离店' },
          ]}
        >
          <JourneyTransfer type="Hotel" text="3晚" />
        </JourneyEnds>
      </Sample>
      <Sample name="JourneyTransfer: Air, Hotel, Train">
        {[
          <JourneyTransfer key="air" icon="plane" lower="计划" />,
          <JourneyTransfer key="hotel" type="Hotel" text="3晚" />,
          <JourneyTransfer key="train" type="Train" text="G1234" upper="4时28分" lower="经停站" onClick={none} />,
        ].map((line) => (
          <div key={line.key} style={{ display: 'flex', alignItems: 'center' }}>
            <b>08:30</b>
            {line}
            <b>10:45</b>
          </div>
        ))}
      </Sample>
      <Sample bare name="Steps">
        <Steps step={1} />
      </Sample>
      <Sample bare name="AtSwipeAction: drag to the left">
        <AtSwipeAction card onDelete={none} onCopy={none}>
          <Card title="华东区客户拜访">2026-03-18至2026-03-21</Card>
        </AtSwipeAction>
      </Sample>
      <Sample bare name={`AtSwipeAction: optionContent, isOpened ${isOpened}`}>
        <AtSwipeAction
          card
          isOpened={isOpened}
          optionContent={[{ text: '编辑', icon: 'edit', onClick: none }]}
          onOpened={() => setOpened(true)}
          onClosed={() => setOpened(false)}
        >
          <Card title="华南区渠道会议">2026-04-08至2026-04-10</Card>
        </AtSwipeAction>
      </Sample>
      <Sample name="ShareAction">
        <ShareAction url="/pages/QELindex/QELindex" justify="center" onPoster={none} />
      </Sample>
    </>
  )
}
