/*
 * Sends one picture to a bucket of the picture store. uploadImage writes a policy, has it signed
 * by the function given to the constructor, and posts signature, policy and file in one form. A
 * failed signature, a missing answer and a refusal by the store each come back as a Reply that is
 * not ok.
 */
import dayjs from 'dayjs'
import { parseJson, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import { newGuid } from '~/services/core/values/Guid'

/** Has the backend sign an upload: the key for that never reaches the phone. */
export type UpyunSign = (bucket: string, date: string, policy: string) => Promise<Reply<{ authorization: string }>>

interface UploadedImage {
  /** The stored file's path, beginning with "/". */
  url: string
  fileSize?: number
  imageType?: string
  mimetype?: string
  imageFrames?: number
  imageWidth?: number
  imageHeight?: number
}

/**
 * Every field is optional, because a refusal may carry a message and nothing else.
 */
interface StoreAnswer {
  message?: string
  url?: string
  file_size?: number
  mimetype?: string
  'image-type'?: string
  'image-frames'?: number
  'image-width'?: number
  'image-height'?: number
}

/** The picture store's upload by form. */
export class Upyun {
  readonly bucket
  readonly upyunSign

  constructor(bucket: string, upyunSign: UpyunSign) {
    this.bucket = bucket
    this.upyunSign = upyunSign
  }

  async uploadImage(file: Blob): Promise<Reply<UploadedImage>> {
    const now = new Date()
    const date = now.toUTCString()
    // Encoded once and kept, since the text that is signed must be the very text that is sent.
    // btoa throws on characters beyond Latin-1.
    const policy = btoa(
      JSON.stringify({
        'save-key': `/${dayjs(now).format('YYYYMMDD')}/${newGuid().replaceAll('-', '')}`,
        bucket: this.bucket,
        expiration: Math.round(now.getTime() / 1000) + 3600,
        date,
      }),
    )
    const signed = await this.upyunSign(this.bucket, date, policy)
    if (!signed.ok) return signed

    const body = new FormData()
    body.set('authorization', signed.value.authorization)
    body.set('policy', policy)
    body.set('file', file)
    const answer = await request({ url: settings.pictureUploadUrl + this.bucket, body })
    if (!answer) return unreachable
    const said = parseJson<StoreAnswer>(answer.text)
    // Status 200 without a url is a refusal too. The store's own message is added where there is
    // one.
    if (answer.status !== 200 || !said?.url) return refused(`图片上传失败${said?.message ? `：${said.message}` : ''}`)
    return answered({
      url: said.url,
      fileSize: said.file_size,
      imageType: said['image-type'],
      mimetype: said.mimetype,
      imageFrames: said['image-frames'],
      imageWidth: said['image-width'],
      imageHeight: said['image-height'],
    })
  }
}
