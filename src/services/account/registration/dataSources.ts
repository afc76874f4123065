import { settings } from '~/platform/settings'
import type { Reply } from '~/services/core/backend/reply'
import { Log } from '~/services/core/logs/Log'
import { type NewCompany, newCompany, settledSources } from './newCompany'
import { companyInfo } from './registration'

export const FLIGHTS = '1E'

interface Named {
  code: string
  name: string
}

function saveDataSource(source: string, { code, name }: Named, operator: string): Promise<Reply<null>> {
  if (source === FLIGHTS) {
    const air = {
      OfficeID: code,
      AgencyRay: null,
      DiscountCode: settings.airOfficeDiscountCode,
      DataSourceCode: FLIGHTS,
    } as const
    return companyInfo.saveAirOfficeDataSource({ Operator: operator, Office2DataSource: air })
  }
  const hotels = {
    NonUseCity: [],
    DetainedPerCent: null,
    DiscountCode: settings.hotelOfficeDiscountCode,
    NonUseCountry: [],
    DataSourceCode: source,
    Office: { ID: code, NameEn: '', Name: name },
    AgencyRay: null,
  }
  return companyInfo.saveHotelOfficeDataSource({ Office2DataSource: hotels, Operator: operator })
}

/**
 * Saves where a company's flights and hotels come from, without which it cannot book. `onSaved` is told of each source
 * that is saved. A refused source goes to the log, for those who can add it; without a network the rest is not tried, and
 * the answer is no.
 */
export async function saveDataSources(
  company: Named,
  sources: readonly string[],
  operator: string,
  onSaved?: (source: string) => void,
): Promise<boolean> {
  // The sources are saved one after the other: each changes the same office.
  for (const source of sources) {
    const reply = await saveDataSource(source, company, operator)
    if (reply.ok) {
      onSaved?.(source)
      continue
    }
    Log.writeLog('Error', { company: company.code, source, reply }, '新企业数据源开通失败')
    if (reply.failure === 'unreachable') return false
  }
  return true
}

/**
 * Saves the data sources that a new company lacks, and answers which are still missing. The phone remembers those, also
 * when the page closes.
 */
export async function completeCompany(phone: string, company: NewCompany & Named): Promise<string[]> {
  let { missing } = company
  const remember = () => (missing.length > 0 ? newCompany.keep(phone, { ...company, missing }) : newCompany.drop(phone))
  remember()
  const isSettled = await saveDataSources(company, missing, settings.registrationOperatorCode, (source) => {
    missing = missing.filter((each) => each !== source)
    remember()
  })
  if (isSettled) await settledSources.leave(true)
  return missing
}
