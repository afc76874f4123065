/** In front of a real backend the server answers this file with the opposite. */
export const hasStandinBackend: boolean = true
