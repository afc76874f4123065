/*
 * Puts the wheels in a sheet with a confirm button. The sheet holds no selection: turns go out
 * through `onTurn`, and the owner must pass the new `value` back. Until `wheels` is given, the
 * body is empty and confirming is disabled.
 */
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazyContent } from '~/components/kit/popups/lazyContent'
import type { WheelEntry } from './dates'
import styles from './WheelSheet.module.css'

/**
 * The dynamic import keeps the picker library out of this module's static imports.
 */
const Wheels = lazyContent(() => import('./Wheels'))

interface WheelSheetProps {
  title?: string
  /** What each wheel turns, such as "年". */
  names: string[]
  /** None while they are on their way. */
  wheels?: WheelEntry[][]
  value: number[]
  onTurn: (value: number[]) => void
  /**
   * Gets no value; the owner uses the one it last received from `onTurn`.
   */
  onConfirm: () => void
  onClose: () => void
}

/** A sheet with wheels; drawn while it is open. */
export const WheelSheet = ({ title, names, wheels, value, onTurn, onConfirm, onClose }: WheelSheetProps) => (
  <FloatLayout
    defaultPopup
    title={title}
    isOverLay
    renderFooter={
      <BottomBar>
        <Button
          disabled={!wheels}
          onClick={() => {
            // Closing comes first on confirming too, so `onClose` alone does not mean that the
            // choice was given up.
            onClose()
            onConfirm()
          }}
        >
          确定
        </Button>
      </BottomBar>
    }
    onClose={onClose}
  >
    <div className={styles.wheels}>{wheels && <Wheels {...{ names, wheels, value }} onChange={onTurn} />}</div>
  </FloatLayout>
)
