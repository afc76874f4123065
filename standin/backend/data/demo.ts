export const PASSWORD = 'Demo1234'

/** The code in every text message and mail. */
export const SMS_CODE = '246810'
