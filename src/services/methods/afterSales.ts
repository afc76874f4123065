import type { List } from './List'

/** An invoice that was asked for. */
export interface InvoiceRecord {
  DNr: string
  Headline: string
  CreateDate: string
  /** 47: issued, the files are there. */
  DocStatusID: number
  DocStatusCName: string
  DocTotalAmount: number
  TotalAmount: number
  DocNatureName: string
  /** The product orders, joined by commas. */
  OrderNr: string
  /** The files, joined by "&". */
  IMGPath?: string
  /** "pic" or a file extension. */
  ImagePathSuffix?: string
}

/** A product order that is to be invoiced. */
export interface InvoiceDoc {
  OrderID: number
  OrderNr: string
  Amount: number
  DocAmount: number
}

export interface InvoiceApplication {
  OwnerTypeID: 1
  DocTypeID: 2
  CompanyCode: string
  UserCode: string
  StaffCode: string
  TotalAmount: number
  DocTotalAmount: number
  /** 1 personal, 2 company. */
  HeadlineTypeID: 1 | 2
  Headline: string
  OwnerCompanyCode: string
  /** 5 ordinary electronic, 6 special electronic, 3 ordinary on paper. */
  DocNatureID: 3 | 5 | 6
  TaxpayerIDNr: string
  RegistAddress: string
  RegistTel: string
  IssueBankName: string
  InvoiceAccountNr: string
  ContactPerson: string
  ContactPhone: string
  ContactEmail: string
  ContactAddress: string
  InvoiceDocs: InvoiceDoc[]
  IsApprove: 0
  Remark?: string
}

/** An invoice title that the user has saved. */
export interface InvoiceHead {
  ID: number
  /** 1 personal, 2 company. */
  InvoiceTypeID: 1 | 2
  Headline: string
  TaxpayerIDNr?: string
  RegistAddress?: string
  RegistTel?: string
  IssueBankName?: string
  InvoiceAccountNr?: string
  IsDefault: boolean
}

/** A request to the service desk. */
export interface TrafficOrder {
  ID: number
  TTONr: string
  DisplayName: string
  BusinessTypeID: number
  BusinessTypeName: string
  LatestStatusID: number
  LatestStatusName: string
  ContactPerson: string
  ContactMobile: string
  CreateDate: string
  Remark: string
  OrderNr?: string
  OperateIdeas: List<{ UserName: string; StatusCName: string; EffectiveStart: string; Remark: string }>
}

export interface AfterSalesMethods {
  'QelApi.Tundral.GetDocMgtReportByCondition': {
    request: {
      DocTypeID: 1
      StartDate: string
      EndDate: string
      CompanyCode: string
      UserCode: string
      /** The number of one invoice; without it all are found. */
      DNr?: string | null
    }
    /** The rows lie in `Data` within `Result`. */
    result: { Data: List<InvoiceRecord> }
  }
  'QelApi.Tundral.HBInvoiceRegister': {
    request: InvoiceApplication
    result: null
  }
  /**
   * Packs the files of an invoice into an archive. That is then fetched from "invoice/download/" under its name,
   * without a token.
   */
  'invoice/packFiles': { request: { urls: string[]; DNr: string }; result: { FileName: string } }
  'QelApi.CRM.InvoiceHeadGet': {
    request: { UserCode: string }
    result: { Detail: List<InvoiceHead> }
  }
  'QelApi.CRM.InvoiceHeadAdd': {
    /**
     * With an `ID` a saved title is changed, otherwise a new one is added. The title's name is spelled `HeadLine` here.
     */
    request: Omit<InvoiceHead, 'ID' | 'Headline'> & { ID?: number; UserCode: string; HeadLine: string }
    result: { ID?: number }
  }
  'QelApi.CRM.InvoiceHeadDelete': {
    request: { UserCode: string; ID: number }
    result: null
  }

  'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd': {
    request: {
      DisplayName: string
      BusinessTypeID: number
      SourceTypeID: 3
      PlaintiffTypeID: 1
      PriorityID: 3
      DueDate: string
      Remark: string
      CustomerCode: string
      UserCode: string
      ContactPerson: string
      ContactMobile: string
      TTOOtherInfos: { OrderNr: string | null }[]
    }
    result: null
  }
  'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID': {
    request: { ID: number | string }
    result: { TrafficOrder: TrafficOrder }
  }
  'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByConditionV2': {
    request: {
      UserCode: string
      OrderNr?: string | null
      BusinessTypeID?: number | null
      LatestStatusID?: number | null
      PageSize: number
      PageCount: number
    }
    result: { TrafficOrders: List<TrafficOrder>; RowCount?: number }
  }

  /** Whether the holder of a ticket has checked in. */
  'QelApi.AirTickets.GetETicketByTicketNr': {
    request: { TicketNrDisplays: string }
    /** "C": checked in. */
    result: { Tickets: List<{ Flights: { FlgStatus: string }[] }> }
  }
  'QelApi.AirTickets.AirRefundFeeCompute': {
    request: { TicketNumber: string; ETicketType: number; OrderNo: string }
    result: {
      /** Whether there is a `ReissueResult`. */
      Flag?: boolean
      ReissueResult?: {
        RefundInfo: { NetRefund: number; Deduction: number }
        CommissionInfo: { Commission: number }
      }
    }
  }
  /** What the airline returns of a ticket: asked through the shopping proxy. */
  'Quillop.Shopping2.Server.AirRefundPrice': {
    request: { Agency: string; PCC: string; TicketNumber: string }
    result: { AirlineRefund: number }
  }
  /** Keeps a ticket for later use instead of giving it back. */
  'QelApi.AirTickets.Shopping.PNRCancelByPSONr': { request: { PNRNumber: string; PSONr: string }; result: null }
}
