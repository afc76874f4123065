/** What the pages of the train module agree on. */
export const globalData = {
  /** Service price in yuan where the company's configuration gives none. */
  MHYPRICE: '10',
  /** The service fee of the mini program. */
  VTRNWEAPPSERVICEFEE: 20,

  /** Storage keys that several train pages share. */
  userStorageKey: '_USERINFO',
  ACOUNTADDPARAMS: '_ACOUNTADDPARAMS',
  CHANGETRAINKEY: '_CHANGETRAINKEY',
  HOTCITYINTERNAL: '_HOTCITYINTERNAL',
  HOTCITY: '_HOTCITY',
  LOCATIONCITY: '_LOCATIONCITY',
  TRAINACOUNT12306: '_TRAINACOUNT12306',
  SEARCHHISTORY: '_SEARCHHISTORY',
  SEARCHPARAMRS: '_SEARCHPARAMRS',
  TRAINSTATIONSDATA: '_TRAINSTATIONSDATA',

  DEFAULT_SIME_FORMAT: 'YYYYMMDD',
  DEFAULT_TIME_FORMAT: 'HH:mm',
  DEFAULT_DATE_FORMAT: 'YYYY-MM-DD',
  DEFAULT_DATETIME_FORMAT: 'YYYY-MM-DD HH:mm',

  EDITOR_TYPE_ADD: 'add',
  EDITOR_TYPE_MODIFY: 'edit',

  /** How a ticket is bought. */
  ticketTypesEnums: {
    /** Through the traveller's own railway account. */
    VERIFIBUY: 3,
    GENERBUY: 2,
    /** Without the traveller's account. */
    EXEMPTVERIFIBUY: 1,
  },

  /** Titles of the pick lists of the passenger editor. */
  popupTitleTypeEnums: {
    NOTY: '国籍',
    TYPE: '组织',
    POLICY: '差旅政策',
    APPROVE: '审批规则',
    COST: '成本中心',
    ROLE: '员工角色',
    BUSINESS: '出差原因',
  },
} as const
