import { Iconfont } from '~/components/kit/icons/Iconfont'
import { showToast } from '~/platform/overlay'
import styles from './ImagePicker.module.css'
import { previewImage } from './previewImage'

export interface PickedImage {
  /** Where the picture can be shown from. */
  url: string
  file: File
}

interface ImagePickerProps {
  files: PickedImage[]
  /** The largest number of pictures; without it there is none. */
  max?: number
  /** Under the plus of the add box. */
  text?: string
  /** The whole new list. */
  onChange: (files: PickedImage[], how: 'add' | 'remove') => void
}

/** Chosen pictures in a grid, with a box that adds more from the album or the camera. */
export function ImagePicker({ files, max = Number.POSITIVE_INFINITY, text, onChange }: ImagePickerProps) {
  function add(chosen: File[]): void {
    const free = max - files.length
    if (chosen.length > free) showToast({ title: `最多上传${max}张` })
    const added = chosen.slice(0, free).map((file) => ({ url: URL.createObjectURL(file), file }))
    if (added.length > 0) onChange([...files, ...added], 'add')
  }

  function remove(picture: PickedImage): void {
    URL.revokeObjectURL(picture.url)
    const others = files.filter((other) => other !== picture)
    onChange(others, 'remove')
  }

  return (
    <ul className={styles.grid}>
      {files.map((each, index) => (
        <li key={each.url} className={styles.cell}>
          <button type="button" className={styles.picture} onClick={() => previewImage({ urls: [each.url] })}>
            <img src={each.url} alt={`图片${index + 1}`} />
          </button>
          <button
            type="button"
            className={styles.remove}
            aria-label={`删除图片${index + 1}`}
            onClick={() => remove(each)}
          >
            <Iconfont icon="clear" size={18} />
          </button>
        </li>
      ))}
      {files.length < max && (
        <li className={styles.cell}>
          <label className={styles.add}>
            <input
              type="file"
              accept="image/*"
              multiple={max - files.length > 1}
              aria-label={text ?? '添加图片'}
              onChange={({ currentTarget }) => {
                add([...(currentTarget.files ?? [])])
                // The same picture can be chosen again after it was removed.
                currentTarget.value = ''
              }}
            />
            <Iconfont icon="add" size={24} />
            {text && <span>{text}</span>}
          </label>
        </li>
      )}
    </ul>
  )
}
