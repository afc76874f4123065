import { useRef } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { showToast } from '~/platform/overlay'
import { encodePicture, readAsDataUrl } from '~/platform/pictures'
import styles from './ActionSheet.module.css'
import { FloatLayout } from './FloatLayout'

interface SheetItem {
  title: string
  icon?: IconSource
  color?: string
  /** An item for another platform than the web view is left out. */
  platform?: string
  onClick?: () => void
  /** The item lets the user choose a picture or take one. */
  file?: {
    /** Such as "image/*". */
    accept?: string
    /** Opens the camera at once. */
    capture?: 'environment' | 'user'
    /** The picture as the data URL of a JPEG of at most 3 MiB. */
    onChange: (picture: string) => void
  }
}

interface ActionSheetProps {
  title?: string
  listItem: SheetItem[]
  cancelText?: string
  /** The items stand one under the other; else side by side. */
  vertical?: boolean
  /** Side by side, the items share the width. */
  isAverage?: boolean
  className?: string
  /** Cancel bar, tap beside, Escape, back key: the owner stops drawing the sheet. An item does not close it. */
  onClose?: () => void
}

const largestPicture = 3 * 1024 * 1024

/** A few ways to go on, offered from the bottom of the screen. */
export function ActionSheet({
  title,
  listItem,
  cancelText = '取消',
  vertical,
  isAverage,
  className,
  onClose,
}: ActionSheetProps) {
  // Pictures are handed on in the order in which they were chosen.
  const last = useRef<Promise<void>>(Promise.resolve())

  async function take(picture: File, hand: (picture: string) => void): Promise<void> {
    const encoded = await encodePicture(picture)
    if (!encoded) return showToast({ title: '无法读取该图片，请重新选择' })
    if (encoded.size > largestPicture) return showToast({ title: '图片过大，请重新选择' })
    hand(await readAsDataUrl(encoded))
  }

  const item = ({ title: caption, icon, color, onClick, file }: SheetItem) => {
    const face = (
      <>
        {icon && <Iconfont icon={icon} color={color} size={vertical ? 20 : 28} />}
        <span>{caption}</span>
      </>
    )
    if (!file)
      return (
        <button type="button" className={styles.item} onClick={onClick}>
          {face}
        </button>
      )
    return (
      <label className={styles.item}>
        <input
          type="file"
          className={styles.file}
          accept={file.accept}
          capture={file.capture}
          onClick={onClick}
          onChange={({ currentTarget }) => {
            const chosen = currentTarget.files?.[0]
            // The same picture can be chosen again.
            currentTarget.value = ''
            if (!chosen) return
            const next = () => take(chosen, file.onChange)
            last.current = last.current.then(next, next)
          }}
        />
        {face}
      </label>
    )
  }

  return (
    <FloatLayout className={classes(styles.sheet, className)} title={title} onClose={onClose}>
      {title && <h2 className={styles.title}>{title}</h2>}
      <ul className={classes(styles.list, vertical && styles.vertical, isAverage && styles.average)}>
        {listItem
          .filter(({ platform = 'h5' }) => platform === 'h5')
          .map((each) => (
            <li key={each.title}>{item(each)}</li>
          ))}
      </ul>
      <button type="button" className={styles.cancel} onClick={onClose}>
        {cancelText}
      </button>
    </FloatLayout>
  )
}
