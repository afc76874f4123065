import type { MethodName } from '.'

/** The methods that name a `Code` only when they refuse: any other answer is a success, unless it is empty. */
export const mayOmitCode: readonly MethodName[] = [
  'QelApi.AirTickets.Shopping.PNRCancelByPSONr',
  'QelApi.Tundral.SalesOrderUpdateByPSOShortNr',
  'QelApi.CRM.BatchUpdateEmployeeState',
  'Quillop.Api.DingDing.GetSuitUserid',
  'services/staticData',
]
