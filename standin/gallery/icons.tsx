/*
 * Shows the icon font twice: a few icons in chosen sizes and colours, then the whole set with
 * names and code points.
 */
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { iconNames } from '~/components/kit/icons/iconNames'
import { Row, Sample } from './frame/Sample'
import styles from './icons.module.css'

/**
 * The full list is read from iconNames, so an icon added there appears here by itself. Codes are
 * numbers and are printed in hexadecimal, the form in which the first sample passes 0xe6bc as an
 * icon.
 */
export default function Icons() {
  return (
    <>
      <Sample name="by name, by code point, size 10 to 30, colour, IconButton">
        <Row>
          <Iconfont icon="plane" />
          <Iconfont icon="0xe6bc" size={10} />
          <Iconfont icon="hotel" size={20} color="var(--hotel)" />
          <Iconfont icon="train" size={30} color="var(--train)" />
          <IconButton icon="search" label="搜索" onClick={() => {}} />
          <IconButton icon="delete" label="删除" disabled onClick={() => {}} />
        </Row>
      </Sample>
      <Sample name="all of them">
        <ul className={styles.all}>
          {Object.entries(iconNames).map(([name, code]) => (
            <li key={name}>
              <Iconfont icon={name as keyof typeof iconNames} size={20} />
              {name}
              <small>0x{code.toString(16)}</small>
            </li>
          ))}
        </ul>
      </Sample>
    </>
  )
}
