import { makeAutoObservable } from 'mobx'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply } from '~/services/core/backend/reply'
import type { CertificateType } from '~/services/methods/company'
import { CertificateInfo } from '~/services/travellers/travellers'
import {
  type CertificateRecord,
  type NewCertificate,
  newCertificate,
  numberOf,
  typeOf,
} from '~/services/travellers/tripCertificate'

const withType = <Certificate extends CertificateRecord>(certificates: readonly Certificate[], code: string) =>
  certificates.find((certificate) => typeOf(certificate) === code)

/** The number that a traveller has for a type of document. */
export function numberFor(certificates: readonly CertificateRecord[], code: string): string {
  const certificate = withType(certificates, code)
  return certificate ? numberOf(certificate) : ''
}

/** The documents that a product accepts, and the one ticked among them. */
export class CertificateTypes {
  readonly types = new AskedRows<CertificateType>()
  ticked: string | undefined
  readonly #product: number | undefined
  readonly #use

  constructor(product?: number, selected?: CertificateRecord | null, use = { getList: CertificateInfo.getList }) {
    this.#product = product
    this.#use = use
    this.ticked = (selected && typeOf(selected)) || undefined
    makeAutoObservable(this, { types: false }, { autoBind: true })
  }

  load(): Promise<void> {
    return this.types.ask(async () =>
      mapReply(await this.#use.getList({ ProductCategoryID: this.#product }), ({ ProofTypes }) => ProofTypes),
    )
  }

  tick({ TypeCode }: CertificateType) {
    this.ticked = this.ticked === TypeCode ? undefined : TypeCode
  }

  /** The traveller's own document of the ticked type, else an empty one; nothing when no type is ticked. */
  choose<Certificate extends CertificateRecord>(own: readonly Certificate[]): Certificate | NewCertificate | undefined {
    const type = this.types.rows.find(({ TypeCode }) => TypeCode === this.ticked)
    if (!type) return undefined
    const known = withType(own, type.TypeCode)
    return known ? { ...known, CertificateName: type.Name } : newCertificate(type)
  }
}
