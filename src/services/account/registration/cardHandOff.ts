import { HandOff } from '~/services/core/navigation/HandOff'

/** The picture of a business card, as a data URL, from the page that takes it to the one that reads it. */
export const cardHandOff = new HandOff<string>('BusinessCard')
