import { useEffect, useState } from 'react'
import { classes } from '~/components/classes'
import { facePath, faceUrl } from '~/services/faces'
import styles from './Face.module.css'

interface FaceProps {
  /** The user code: his picture is looked up. */
  account?: string
  /** The picture's address, where it is known. */
  url?: string
  className?: string
}

/** Somebody's picture. His name stands beside it. */
export function Face({ account, url, className }: FaceProps) {
  const [path, setPath] = useState<string>()
  useEffect(() => {
    if (!account || url) return
    let isShown = true
    void facePath(account).then((found) => isShown && setPath(found))
    return () => {
      isShown = false
    }
  }, [account, url])
  return <img className={classes(styles.face, className)} src={url ?? faceUrl(path)} alt="" />
}
