/*
 * Opens the image viewer by function call and as a component, with pictures drawn in the code so
 * that no image files are needed.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { PreviewImage } from '~/components/kit/pictures/PreviewImage'
import { previewImage } from '~/components/kit/pictures/previewImage'
import { Row, Sample } from './frame/Sample'

/**
 * The SVG has to be encoded: the # of its fill colour would otherwise start a fragment and cut the
 * data URL short.
 */
const drawing = (hue: number, text: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600"><rect width="800" height="600" fill="hsl(${hue} 40% 60%)"/><text x="400" y="330" font-size="90" fill="#fff" text-anchor="middle">${text}</text></svg>`,
  )}`
/**
 * The hues are 60 degrees apart, from 0 to 240, so each picture is told by its colour as well as
 * its text.
 */
const urls = ['大堂', '客房', '餐厅', '泳池', '会议室'].map((text, index) => drawing(index * 60, text))

export default function Pictures() {
  const [isOpen, setOpen] = useState(false)
  return (
    <Sample name="previewImage, PreviewImage">
      <Row>
        <Button kind="row" onClick={() => previewImage({ urls, current: urls[1] })}>
          从第二张开始
        </Button>
        <Button kind="row" onClick={() => previewImage({ urls: ['missing.png', ...urls] })}>
          第一张打不开
        </Button>
        <Button kind="row" onClick={() => setOpen(true)}>
          全部图片
        </Button>
      </Row>
      {isOpen && <PreviewImage images={urls} onBack={() => setOpen(false)} />}
    </Sample>
  )
}
