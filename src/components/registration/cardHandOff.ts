import { HandOff } from '~/services/HandOff'

/** The picture of a business card, as Base64, from the page that takes it to the one that reads it. */
export const cardHandOff = new HandOff<string>('BusinessCard')
