/*
 * Draws the popup page with a hotel's basic facts and, below them, one of three tabbed sections.
 * The hotel's record arrives through an Asked object that the caller owns, and AskedView passes it
 * on to About once there is one to draw. About picks the section by the tab index, which is
 * likewise held by the caller, so that closing the page does not lose it. Only the sheet with the
 * phone numbers has its state here, and that goes when the page is closed.
 */
import { useState } from 'react'
import { HotelPicture } from '~/components/hotels/HotelPicture'
import { Button } from '~/components/kit/buttons/Button'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Cards } from '~/components/kit/chrome/Page'
import { AtRate } from '~/components/kit/display/AtRate'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { ActionSheet } from '~/components/kit/popups/ActionSheet'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { makePhoneCall } from '~/platform/phoneCall'
import type { Asked } from '~/services/core/async/Asked'
import type { HotelDetail } from '~/services/methods/hotels'
import { phoneNumbers, serviceGroups, timeText } from './hotelFacilities'
import styles from './popups.module.css'

interface SectionProps {
  hotel: HotelDetail
  logo: string
}

/**
 * The introduction comes with HTML line breaks, and each becomes the end of a sentence: a stop or
 * exclamation mark before the break is kept, otherwise a full stop is put in. So
 * "近地铁<br/>有花园。<br>" reads "近地铁.有花园。".
 */
const Overview = ({ hotel: { Intro }, logo }: SectionProps) =>
  Intro ? (
    <>
      {logo && <HotelPicture className={styles.logo} src={logo} />}
      <p className={styles.text}>{Intro.replace(/([。.！!]?)<br\s*\/?>/gi, (_, end) => end || '.')}</p>
    </>
  ) : (
    <NoData text="暂无介绍" />
  )

function Services({ hotel }: SectionProps) {
  const groups = serviceGroups(hotel)
  if (groups.length === 0) return <NoData />
  return (
    <Facts facts={groups.map(([type, own]) => [type, own.map(({ ServiceItemName }) => ServiceItemName).join('、')])} />
  )
}

/**
 * Number() turns a missing HasBreakfast into NaN, and NaN > 0 is false, so an unknown breakfast is
 * treated like none: no line claims it.
 */
function Rules({ hotel: { Policy, BreakfastPolicy } }: SectionProps) {
  const [checkIn, checkOut] = [timeText(Policy?.CheckInPolicy), timeText(Policy?.CheckOutPolicy)]
  const hasBreakfast = Number(BreakfastPolicy?.HasBreakfast) > 0
  if (!checkIn && !checkOut && !hasBreakfast) return <NoData />
  // This fragment is truthy even with neither time in it. The row below therefore tests checkIn
  // and checkOut themselves and passes undefined when both are empty.
  const times = (
    <>
      {checkIn && <p>入住时间: {checkIn}</p>}
      {checkOut && <p>离店时间: {checkOut}</p>}
    </>
  )
  return (
    <Facts
      facts={[
        ['入离时间', checkIn || checkOut ? times : undefined],
        ['早餐', hasBreakfast ? '提供早餐' : undefined],
      ]}
    />
  )
}

/** The page keeps the tab: it opens where it was left. */
interface TabProps {
  /**
   * Index into the tabs array below, not a key, so the order of that array gives it its meaning.
   */
  tab: number
  onTabClick: (tab: number) => void
}

/**
 * The same array feeds the button bar, which shows the titles, and the choice of Section in About.
 * Title and content thus cannot drift apart, but a reordering changes what a remembered index
 * opens.
 */
const tabs = [
  { title: '酒店概述', Section: Overview },
  { title: '设施服务', Section: Services },
  { title: '酒店政策', Section: Rules },
]

function About({ hotel, logo, tab, onTabClick }: SectionProps & TabProps) {
  const [isCalling, setCalling] = useState(false)
  const { HotelName, OpenDate, Star, Tel } = hotel
  // An index outside the array falls back to the introduction instead of failing. The name has a
  // capital because JSX would take a lower-case one for an HTML tag.
  const Section = tabs[tab]?.Section ?? Overview
  const phone = (
    <Button kind="link" className={styles.phone} onClick={() => setCalling(true)}>
      {Tel}
      <Iconfont icon="phone" />
    </Button>
  )
  // OpenDate is cut to its first ten characters, so "2015-06-01T00:00:00" shows as "2015-06-01";
  // an empty one becomes undefined. A Star that is missing or no number counts as 0.
  return (
    <Cards>
      <Card title={HotelName}>
        <Facts
          facts={[
            ['开业时间', OpenDate?.slice(0, 10) || undefined],
            ['酒店星级', <AtRate key="stars" value={Number(Star) || 0} size={15} />],
            ['酒店电话', Tel ? phone : undefined],
          ]}
        />
      </Card>
      <Card>
        <ButtonBar plain className={styles.tabs} tabs={tabs} activeTab={tab} onTabClick={onTabClick} />
        <Section hotel={hotel} logo={logo} />
      </Card>
      {isCalling && (
        <ActionSheet
          vertical
          listItem={phoneNumbers(Tel).map((title) => ({
            title,
            onClick() {
              // The sheet is closed before the call starts, so it is not left standing over the
              // page afterwards.
              setCalling(false)
              makePhoneCall(title)
            },
          }))}
          onClose={() => setCalling(false)}
        />
      )}
    </Cards>
  )
}

interface FacilitiesProps extends TabProps {
  detail: Asked<HotelDetail>
  logo: string
  onBack: () => void
}

/** All that a hotel tells of itself; drawn while it is open. */
export default function Facilities({ detail, logo, onBack, ...tab }: FacilitiesProps) {
  // The rest object holds just tab and onTabClick, which go on to About unchanged.
  return (
    <PopupPage title="酒店设施" onBack={onBack}>
      <AskedView asked={detail}>{(hotel) => <About hotel={hotel} logo={logo} {...tab} />}</AskedView>
    </PopupPage>
  )
}
