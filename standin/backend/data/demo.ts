export const PASSWORD = 'Demo1234'

/** The code in every text message and mail. */
export const SMS_CODE = '246810'

/** The moment at which the world of every test begins: a Wednesday noon in China. */
export const TEST_START = '2026-05-06 12:00:00'
