import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { BottomBar } from './BottomBar'
import styles from './Toolbar.module.css'

export interface ToolbarButton {
  text: string
  /** A second, smaller line, such as the amount to pay. */
  subtext?: string
  /** The one next step; the same as the mode "primary". */
  primary?: boolean
  /** "noborder" is only text. */
  mode?: 'primary' | 'light' | 'noborder'
  busy?: boolean
  disabled?: boolean
  /** Shown unless this is false. */
  isShow?: boolean
  onClick?: () => void
}

interface ToolbarEntry {
  icon: IconSource
  text: string
  /** Red and with a dot. */
  badge?: boolean
  onClick?: () => void
}

interface ToolbarProps {
  buttonList?: readonly ToolbarButton[]
  /** Small icons with a text, before the buttons. */
  deuceList?: readonly ToolbarEntry[]
  /** At the left end. */
  renderContent?: ReactNode
  /** Without a ground of its own, as in a card. */
  transparent?: boolean
  className?: string
  /** After the buttons. */
  children?: ReactNode
}

const isShown = ({ isShow }: ToolbarButton) => isShow !== false
const kindOf = ({ primary, mode }: ToolbarButton) =>
  primary || mode === 'primary' ? 'main' : mode === 'noborder' ? 'link' : 'second'

/** A `BottomBar` whose buttons the page's model decides. */
export const Toolbar = ({
  buttonList = [],
  deuceList = [],
  renderContent,
  transparent,
  className,
  children,
}: ToolbarProps) => (
  <BottomBar
    start={renderContent}
    className={classes(
      transparent && styles.transparent,
      buttonList.filter(isShown).length > 3 && styles.crowded,
      className,
    )}
  >
    {deuceList.map(({ icon, text, badge, onClick }) => (
      <button key={text} type="button" className={classes(styles.entry, badge && styles.marked)} onClick={onClick}>
        <Iconfont icon={icon} size={20} />
        {text}
      </button>
    ))}
    {buttonList.filter(isShown).map((button) => (
      <Button
        key={button.text}
        kind={kindOf(button)}
        note={button.subtext}
        busy={button.busy}
        disabled={button.disabled}
        onClick={button.onClick}
      >
        {button.text}
      </Button>
    ))}
    {children}
  </BottomBar>
)
