import { DestInfo } from './places'

/** The newest notice for travellers to a city, as markup; nothing where there is none, or it cannot be read. */
export async function getSituation(CityCode = ''): Promise<string | undefined> {
  const reply = await DestInfo.getSituationList({ CityCode, PageSize: 1, PageNo: 0 })
  return reply.ok ? reply.value.Situations?.[0]?.Info_Content : undefined
}
