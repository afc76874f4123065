/*
 * Shows the live camera when there is a stream, and otherwise file inputs that open the camera app
 * or the album. Whatever the source, the picture goes to `use` of the model, which hands it on to
 * the registration page. The model opens the camera in `start` and must be stopped when the page
 * goes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RegisteredScaning } from './RegisteredScaning'
import styles from './registeredScaning.module.css'

interface PictureInputProps {
  label: string
  /** The camera app opens instead of the album. */
  camera?: boolean
  onPick: (file: File) => void
}

const PictureInput = ({ label, camera, onPick }: PictureInputProps) => (
  <label className={styles.control}>
    <input
      type="file"
      accept="image/*"
      capture={camera ? 'environment' : undefined}
      aria-label={label}
      onChange={({ currentTarget }) => {
        // `files` can be null or empty, for example after a cancelled choice; then `file` is
        // undefined and nothing is picked.
        const [file] = currentTarget.files ?? []
        if (file) onPick(file)
        // Without this the browser would not report the same picture when it is chosen again.
        currentTarget.value = ''
      }}
    />
    <Iconfont icon={camera ? 'camera' : 'album'} size={camera ? 40 : 20} />
  </label>
)

export default observer(function RegisteredScaningPage() {
  const [model] = useState(() => new RegisteredScaning())
  const video = useRef<HTMLVideoElement>(null)
  const { stream, use, cancel } = model
  // `stop` is the cleanup. It also covers a camera that opens only after the page has gone,
  // because the model remembers that it was closed.
  useEffect(() => {
    void model.start()
    return model.stop
  }, [model])
  // The video element exists only once `stream` is set, so the stream is attached after that
  // render, when the ref is filled.
  useEffect(() => {
    if (video.current) video.current.srcObject = stream ?? null
  }, [stream])
  return (
    <div className={styles.page}>
      {stream ? (
        <video ref={video} className={styles.preview} autoPlay muted playsInline />
      ) : (
        <p className={styles.hint}>点击下方相机拍摄名片，或从相册选择</p>
      )}
      <Navbar transparent fixed>
        扫描名片
      </Navbar>
      <footer className={styles.bar}>
        <PictureInput label="相册" onPick={use} />
        {stream ? (
          <button
            type="button"
            aria-label="拍照"
            className={styles.control}
            onClick={() => video.current && void use(video.current)}
          >
            <Iconfont icon="camera" size={40} />
          </button>
        ) : (
          <PictureInput camera label="拍照" onPick={use} />
        )}
        <button type="button" className={styles.control} onClick={cancel}>
          取消
        </button>
      </footer>
    </div>
  )
})
