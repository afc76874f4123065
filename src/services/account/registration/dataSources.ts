import { settings } from '~/platform/settings'
import type { Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { companyInfo } from './registration'

interface NewCompany {
  code: string
  name: string
}

function note(source: string, { code }: NewCompany, reply: Reply<null>): void {
  if (!reply.ok) Log.writeLog('Error', { company: code, source, reply }, '新企业数据源开通失败')
}

/**
 * Where a new company's flights and hotels come from: without them it cannot book. It is registered all the same, so that
 * a source that failed goes to the log, for those who can add it.
 */
export async function saveDataSources(
  company: NewCompany,
  hotelSources: readonly string[],
  operator: string,
): Promise<void> {
  const air = {
    OfficeID: company.code,
    AgencyRay: null,
    DiscountCode: settings.airOfficeDiscountCode,
    DataSourceCode: '1E',
  }
  note('1E', company, await companyInfo.saveAirOfficeDataSource({ Operator: operator, Office2DataSource: air }))
  // One after the other: each changes the same office.
  for (const source of hotelSources) {
    const hotels = {
      NonUseCity: [],
      DetainedPerCent: null,
      DiscountCode: settings.hotelOfficeDiscountCode,
      NonUseCountry: [],
      DataSourceCode: source,
      Office: { ID: company.code, NameEn: '', Name: company.name },
      AgencyRay: null,
    }
    const asked = { Office2DataSource: hotels, Operator: operator }
    note(source, company, await companyInfo.saveHotelOfficeDataSource(asked))
  }
}
