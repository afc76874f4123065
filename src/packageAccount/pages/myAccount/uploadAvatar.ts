/*
 * Takes a chosen picture through the type check, the upload and the report to the backend, then
 * writes its address into the stored account record. A stage that fails ends the work with its
 * refusal, and the later ones do not run.
 */
import { showLoading } from '~/platform/overlay'
import { lighten } from '~/platform/pictures'
import { settings } from '~/platform/settings'
import { AccountServices } from '~/services/account/account'
import { sendChange } from '~/services/core/async/sendChange'
import { mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { chinaNow } from '~/services/core/values/dates'
import { Upyun } from './Upyun'

const store = new Upyun(settings.faceBucket, async (Bucket, date, Policy) =>
  mapReply(await AccountServices.UpyunSignFormAPI({ Bucket, Date: date, Policy }), ({ Authorization }) => ({
    authorization: Authorization,
  })),
)

/** Tells the type of a picture by its first two bytes, whatever the file is called. */
async function detectImageType(file: Blob): Promise<'png' | 'jpeg' | 'other'> {
  // A file with fewer than two bytes leaves undefined here and so counts as "other".
  const [first, second] = new Uint8Array(await file.slice(0, 2).arrayBuffer())
  if (first === 0x89 && second === 0x50) return 'png'
  return first === 0xff && second === 0xd8 ? 'jpeg' : 'other'
}

/** Stores a picture as the user's portrait. The other pages show it only once the backend knows it. */
export async function uploadAvatar(account: string, file: Blob): Promise<Reply<unknown>> {
  // A file that cannot be read gives undefined, which keeps that failure apart from a readable
  // file of another type.
  const type = await detectImageType(file).catch(() => undefined)
  if (!type) return refused('文件格式转换异常')
  if (type === 'other') return refused('非图片文件！')
  showLoading({ title: '头像上传中...' })
  const uploaded = await store.uploadImage(await lighten(file, 640))
  if (!uploaded.ok) return uploaded
  const { url } = uploaded.value
  const UploadDate = chinaNow().format('YYYY-MM-DDTHH:mm:ss')
  const reply = await sendChange(
    () => AccountServices.UserLogoCU({ UserCode: account, Logo: url, UploadDate }),
    async () => {
      // Asks which portrait the backend holds now. Each upload asks for a path with a new Guid, so
      // an older portrait does not pass for this one.
      const now = await AccountServices.UserFaceGet({ Account: account })
      return now.ok && now.value.Path === url
    },
  )
  const record = AccountInfo.getUserInfo()
  // The record is read after the waiting, as someone else may have signed in meanwhile; their
  // record must not get this portrait.
  if (reply.ok && record?.Account === account) {
    // The backend was given the bare path; the record holds the full address, in two places.
    const UserImage = settings.faceImageHost + url
    AccountInfo.setUserInfo({ ...record, MyInfo: { UserImage, Result: { ...record.MyInfo.Result, UserImage } } })
  }
  return reply
}
