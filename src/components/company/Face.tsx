import { useEffect, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { facePath, faceUrl } from '~/services/company/faces'
import styles from './Face.module.css'

interface FaceProps {
  /** The user code of the person, by which the picture is looked up. */
  account?: string
  /** The picture's address, where it is known. */
  url?: string
  className?: string
}

/** The picture of a person, whose name stands beside it. */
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

export interface FaceBadge {
  icon: IconSource
  color: string
}

interface BadgedFaceProps extends Omit<FaceProps, 'className'> {
  badge?: FaceBadge
}

/** The picture of an approver, with a mark in its corner for what they have done. */
export const BadgedFace = ({ badge, ...face }: BadgedFaceProps) => (
  <span className={styles.badged}>
    <Face {...face} />
    {badge && <Iconfont className={styles.badge} size={16} {...badge} />}
  </span>
)
