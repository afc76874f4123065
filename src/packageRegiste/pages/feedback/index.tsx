/*
 * Confirms that a questionnaire was sent and shows its number, with three cards: the way to a
 * trial account, the adviser to contact, and an introduction film. A Feedback model reads the
 * number and the share code from the address and looks up the adviser after the page is made. The
 * adviser card and the film address therefore can change while the page is open, and the observers
 * redraw them.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { makePhoneCall } from '~/platform/phoneCall'
import { settings } from '~/platform/settings'
import { Feedback } from './Feedback'
import styles from './feedback.module.css'

/**
 * Takes the bare name, without folder or extension: flag_01 becomes flag_01.png on the image
 * domain.
 */
const picture = (name: string) => `${settings.imageDomain}${name}.png`

/** The picture in a card's corner. */
const Flag = ({ name }: { name: string }) => <img className={styles.flag} src={picture(name)} alt="" />

const Adviser = observer(function Adviser({ feedback }: { feedback: Feedback }) {
  const { card, isLoading } = feedback
  // Loading has ended without an adviser, which happens when the lookup succeeds but finds nobody:
  // the whole card is left out. While loading, the card stays with a skeleton in it. The two
  // pictures are optional, and each is skipped when its address is empty.
  if (!isLoading && !card) return null
  return (
    <Card className={styles.box}>
      <Flag name="flag_02" />
      <p>如需进一步了解Veltran商旅，请联系您的专属销售顾问</p>
      {card ? (
        <div className={styles.adviser}>
          {card.logo_url && <Face className={styles.face} url={card.logo_url} />}
          <div className={styles.contact}>
            <strong>{card.userName}</strong>
            <Button kind="link" onClick={() => makePhoneCall(card.phone)}>
              <Iconfont icon="phone-consultant" size={16} />
              {card.phone}
            </Button>
          </div>
          {card.wx_url && <img className={styles.code} src={card.wx_url} alt="微信二维码" />}
        </div>
      ) : (
        <Skeleton />
      )}
    </Card>
  )
})

/** The film is fetched when somebody wants to see it. */
function Film({ address }: { address: string }) {
  // Goes from false to true only, so an opened film stays until the component is removed.
  const [isOpen, setOpen] = useState(false)
  // Until the click there is only a button and no video element, so the browser has nothing to
  // load. The click also counts as the user gesture that browsers ask for before they play sound.
  if (!isOpen)
    return <button type="button" className={styles.film} aria-label="播放介绍视频" onClick={() => setOpen(true)} />
  // biome-ignore lint/a11y/useMediaCaption: the films come without captions
  return <video className={styles.film} src={address} controls autoPlay playsInline />
}

export default observer(function FeedbackPage() {
  const feedback = useModel(
    () => new Feedback(),
    (made) => made.start(),
  )
  // The methods are bound by the model, so they can be used alone. Reading video_url here makes
  // the page itself redraw when the adviser's own film replaces the general one.
  const { queCode, video_url, register, goToLogin } = feedback
  return (
    <Page>
      <Navbar onBack={goToLogin}>提交成功</Navbar>
      <Cards>
        <Card className={styles.box}>
          <Flag name="flag_01" />
          <h2 className={styles.done}>
            <Iconfont icon="checkbox-on" size={24} color="var(--green)" />
            提交成功
          </h2>
          <p className={styles.number}>{`服务单号:  ${queCode}`}</p>
          <button type="button" className={styles.register} onClick={register}>
            <img className={styles.offer} src={picture('feedback_pic')} alt="注册企业体验账号" />
          </button>
        </Card>
        <Adviser feedback={feedback} />
        <Card className={styles.box}>
          <Flag name="flag_03" />
          <Film address={video_url} />
        </Card>
      </Cards>
    </Page>
  )
})
