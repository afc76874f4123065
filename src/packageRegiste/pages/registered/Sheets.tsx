/*
 * Shows one of two sheets, chosen by the sheet prop: sharing a link to the registration page, or
 * picking a business card picture that is handed to onCard.
 */
import { ActionSheet } from '~/components/kit/popups/ActionSheet'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { ShareAction } from '~/components/kit/popups/ShareAction'
import { pageUrl } from '~/platform/navigation'
import { settings } from '~/platform/settings'

interface SheetsProps {
  sheet: 'share' | 'card'
  /** A picture of a business card, as a data URL. */
  onCard: (picture: string) => void
  onClose: () => void
}

/**
 * Built once when the module loads, with the share code from the settings and not the one the
 * current visitor came with.
 */
const invitation = pageUrl('/packageRegiste/pages/registered/index', { sharaCode: settings.registrationShareCode })

/** Passes the registration on to others, or reads a business card into it. */
export default function Sheets({ sheet, onCard, onClose }: SheetsProps) {
  if (sheet === 'share') {
    return (
      <FloatLayout defaultPopup title="分享" onClose={onClose}>
        <ShareAction
          url={invitation}
          title="您的好友邀请您注册Sorvik差旅，共享差旅新体验"
          justify="center"
          isWeiBo={false}
          isQQ={false}
          isNimro={false}
        />
      </FloatLayout>
    )
  }
  // Both entries deliver to the same onCard. The first differs by capture, which asks a phone for
  // its rear camera; the second leaves the choice of picture to the user.
  return (
    <ActionSheet
      listItem={[
        { title: '智能识票', icon: 'camera', file: { accept: 'image/*', capture: 'environment', onChange: onCard } },
        { title: '上传照片', icon: 'album', file: { accept: 'image/*', onChange: onCard } },
      ]}
      onClose={onClose}
    />
  )
}
