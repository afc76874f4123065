import { settings } from '~/platform/settings'

/** The password as the login service wants it: PKCS#1 v1.5 under its public key, as Base64. */
export async function encryptRSA(text: string): Promise<string> {
  const { JSEncrypt } = await import('jsencrypt')
  const cipher = new JSEncrypt()
  cipher.setPublicKey(settings.passwordPublicKey)
  const encrypted = cipher.encrypt(text)
  if (!encrypted) throw new Error('加密失败')
  return encrypted
}
