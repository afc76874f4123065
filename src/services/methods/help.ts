import type { List } from './List'

/** Something that the user has asked or suggested, with the service desk's answer. */
export interface QuestionRecord {
  /** The type of a suggestion that was sent from this app. */
  QuestionTitle?: string
  AskedByDateTime?: string
  QuestionContent?: string
  AnswerCount?: number
  /** The answer as markup. */
  AnswerContent?: string | null
}

export interface QuestionAddRequest {
  QuestionReqs: {
    QuestionTitle: string
    /** The text. Where there are pictures, "-QelImage-" and their addresses as JSON follow. */
    QuestionContent: string
    QuestionReason: string
    IsPublic: false
    /** The pictures' addresses once more. */
    QuestionLabels: { LabelName: string }[]
  }[]
  OperateClient: { OptCltInfoCode: string; UserCode: string; DeviceTypeNo: 1; ClientsIp: string }
}

/** A travel adviser who looks after a company. */
export interface Commissioner {
  FullName?: string
  /** A path on the host of faces. */
  UserLogo?: string | null
  UserAVGScore?: number
  UserCommentCount?: number
  Phone?: string | null
}

export interface HelpMethods {
  'Article.QuestionByQueryOnISDGet': {
    request: { OrderValue: 2; PageIndex: number; PageSize: number; Effectiveness: true; OperateUser: string }
    result: { Questions: List<QuestionRecord> }
  }
  /** Stores a picture on the host of faces. It travels as Base64, to the older endpoint. */
  'Base.UserFaceUpload': {
    request: { Account: string; UserIP: string; FaceImageBytes: string }
    result: { Path: string }
  }
  'QelApi.Knowledge.QuestionAdd': { request: QuestionAddRequest; result: null }
  'QelApi.CRM.CommissionerListGetByCompanyCode': {
    request: { IsOnline: false; CompanyCode: string; RowCount: number }
    result: { Commissioners: List<Commissioner> }
  }
}
