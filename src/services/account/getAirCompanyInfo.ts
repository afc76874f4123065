import { suggestAirlines } from '~/services/places/suggestions'

/** The airlines whose membership cards can be added. */
export const getAirCompanyInfo = () => suggestAirlines('a')
