import { IconButton } from '~/components/kit/icons/IconButton'
import { navigateBack, reLaunch } from '~/platform/navigation'
import { homePage } from '~/services/core/routes'

interface BackBarProps {
  /** Called instead of closing the page. */
  onBack?: () => void
  className?: string
}

/** The back button of a title bar. */
export function BackBar({ onBack, className }: BackBarProps) {
  return (
    <IconButton
      icon="back"
      size={24}
      label="返回"
      className={className}
      onClick={() => (onBack ? onBack() : navigateBack())}
    />
  )
}

interface HomeBarProps {
  /** Called before the home page opens. */
  homeBtnClick?: () => void
  className?: string
}

/** The home button of a title bar: closes everything and opens the home page. */
export function HomeBar({ homeBtnClick, className }: HomeBarProps) {
  return (
    <IconButton
      icon="home"
      label="首页"
      className={className}
      onClick={() => {
        homeBtnClick?.()
        reLaunch({ url: homePage })
      }}
    />
  )
}
