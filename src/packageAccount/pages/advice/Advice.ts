import { makeAutoObservable, observableRef } from 'mobx'
import type { PickedImage } from '~/components/kit/pictures/ImagePicker'
import { lighten, readAsDataUrl } from '~/platform/pictures'
import { settings } from '~/platform/settings'
import { askedQuestions, Help } from '~/services/account/help'
import { tell } from '~/services/account/tell'
import { NewRows } from '~/services/core/async/NewRows'
import { SentOnce } from '~/services/core/async/SentOnce'
import { Submission } from '~/services/core/async/Submission'
import { RestAPI } from '~/services/core/backend/RestAPI'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { joined } from '~/services/core/values/wording'
import type { QuestionAddRequest, QuestionRecord } from '~/services/methods/help'

/** Uploads a picture and answers its address; nothing when it could not be read or was not taken. */
async function uploadPicture(Account: string, file: Blob): Promise<string | undefined> {
  const data = await readAsDataUrl(await lighten(file, 1600)).catch(() => undefined)
  if (!data) return undefined
  const FaceImageBytes = data.slice(data.indexOf(',') + 1)
  const reply = await RestAPI.execute('Base.UserFaceUpload', { Account, UserIP: settings.clientIp, FaceImageBytes })
  return reply.ok && reply.value.Path ? settings.faceImageHost + reply.value.Path : undefined
}

/** A suggestion for the service desk. It is sent with all its pictures or not at all. */
export class Advice {
  /** The kind of suggestion, which becomes its title; none is chosen at first. */
  type = ''
  text = ''
  phone = ''
  pictures: PickedImage[] = []
  /** The addresses of the pictures that have arrived: another try sends only the others. */
  readonly #addresses = new Map<PickedImage, string>()
  /** The suggestion has arrived and nothing was changed since: another tap must not send it again. */
  #isSent = false
  #known = this.#listed()
  readonly #once = new SentOnce()
  readonly #submission
  readonly #account
  readonly #use

  constructor(account: string, use = { uploadPicture, addQuestion: Help.addQuestion, askedQuestions, tell }) {
    this.#account = account
    this.#use = use
    this.#submission = new Submission(use.tell)
    makeAutoObservable(this, { pictures: observableRef }, { autoBind: true })
  }

  /** Reads what the user has suggested before this one. */
  begin(): Promise<void> {
    this.#known = this.#listed()
    return this.#known.begin()
  }

  set(field: 'type' | 'text' | 'phone', text: string): void {
    this[field] = text
    this.#isSent = false
  }

  setPictures(pictures: PickedImage[]): void {
    this.pictures = pictures
    this.#isSent = false
  }

  async submit(): Promise<void> {
    if (!this.type) return this.#use.tell('请选择吐槽类型!')
    if (!this.#isSent) {
      if (this.pictures.length > 0 && !(await this.#submission.run('上传图片数据...', () => this.#upload()))) return
      const { isInDoubt } = this.#once
      if (!(await this.#submission.run('提交相关吐槽建议数据中...', () => this.#send()))) {
        // An earlier try was found: what is sent now must not be taken for it.
        if (isInDoubt && !this.#once.isInDoubt) void this.begin()
        return
      }
      this.#isSent = true
      void this.begin()
    }
    this.#use.tell('感谢您提交的宝贵意见，我司工作人员将进行核查跟进处理！')
  }

  async #upload(): Promise<Reply<null>> {
    const failed: number[] = []
    for (const [index, picture] of this.pictures.entries()) {
      const address = this.#addresses.get(picture) ?? (await this.#use.uploadPicture(this.#account, picture.file))
      if (address) this.#addresses.set(picture, address)
      else failed.push(index + 1)
    }
    return failed.length > 0 ? refused(`第${failed.join('、')}张图片上传失败，请重新提交或删除该图片`) : answered(null)
  }

  #send(): Promise<Reply<unknown>> {
    const { type, text, phone } = this
    const addresses = this.pictures.flatMap((picture) => this.#addresses.get(picture) ?? [])
    const content = addresses.length > 0 ? `${text}-QelImage-${JSON.stringify(addresses)}` : text
    const asked: QuestionAddRequest = {
      QuestionReqs: [
        {
          QuestionTitle: type,
          QuestionContent: content,
          // The contact goes into the reason: the request has no field for it.
          QuestionReason: joined('\n', text, phone.trim()),
          IsPublic: false,
          QuestionLabels: addresses.map((LabelName) => ({ LabelName })),
        },
      ],
      OperateClient: {
        OptCltInfoCode: settings.operateClientCode,
        UserCode: this.#account,
        DeviceTypeNo: 1,
        ClientsIp: settings.clientIp,
      },
    }
    return this.#once.send<unknown>(
      asked,
      async () => {
        await this.#known.begin()
        return this.#use.addQuestion(asked)
      },
      async () =>
        mapReply(await this.#known.read(), (questions) =>
          questions.find(({ QuestionTitle, QuestionContent }) => QuestionTitle === type && QuestionContent === content),
        ),
      { staysOpen: true },
    )
  }

  /** Suggestions have no number: each is known by its time. */
  #listed(): NewRows<QuestionRecord> {
    return new NewRows(
      () => this.#use.askedQuestions(this.#account),
      ({ AskedByDateTime }) => AskedByDateTime,
    )
  }
}
