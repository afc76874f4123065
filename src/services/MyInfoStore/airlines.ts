import { suggestAirlines } from '~/services/destinations/suggestions'

/** The airlines whose membership cards can be added. */
export const getAirCompanyInfo = () => suggestAirlines('a')
