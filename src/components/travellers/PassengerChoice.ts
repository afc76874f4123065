/*
 * Holds the account's outside travellers, the search text and the ticks. Ticks are kept as person
 * codes apart from the rows, so a search can filter and a load can replace the rows without
 * touching them; `selection` turns the codes back into people. A load reads travellers and
 * document types together and gives each row the document to travel on. `refresh` notes a saved
 * document before it loads, because that reading looks it up.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { CertificateType } from '~/services/methods/company'
import { CertificateInfo, categoryOf, PassengerInfo } from '~/services/travellers/travellers'
import { getDefaultCertificate, nameCertificates, typeOf } from '~/services/travellers/tripCertificate'
import type { TravellersTrip, TravellingPassenger } from './records'

/** The account's own list of outside travellers, and who of them comes along. */
export class PassengerChoice {
  keyWords = ''
  /** Person codes in the order in which they were ticked: no search and no reload can lose them. */
  checked: readonly string[]
  /**
   * The types accepted for this trip's category; undefined before the first load and where the
   * reply failed or was empty.
   */
  proofTypes: readonly CertificateType[] | undefined
  readonly list = new AskedRows<TravellingPassenger>()
  /** The type of document that somebody travels on, where the user has settled it; by person code. */
  readonly #types = new Map<string, string>()
  /**
   * Those who came with the card. `selection` falls back on them, and reloaded rows take their
   * `ServiceItem` from them.
   */
  readonly #chosen: readonly TravellingPassenger[]
  readonly #trip
  readonly #use

  constructor(
    chosen: readonly TravellingPassenger[],
    trip: Pick<TravellersTrip, 'ticketType' | 'flightList'>,
    use = {
      getPassengers: PassengerInfo.getList,
      getProofTypes: CertificateInfo.getList,
      getUserInfo: AccountInfo.getUserInfo,
    },
  ) {
    this.#chosen = chosen
    this.#trip = trip
    this.#use = use
    this.checked = chosen.map(({ PersonCode }) => PersonCode)
    // A document on the card counts as settled, so the first load does not put the default in its
    // place.
    for (const passenger of chosen) this.#keepCertificate(passenger)
    // `observableRef` notices a new array but no change within one, so these fields must be
    // replaced whole, as `toggle` does. `autoBind` lets `isFound` and `onSearch` be passed on as
    // plain functions.
    makeAutoObservable(this, { checked: observableRef, proofTypes: observableRef, list: false }, { autoBind: true })
  }

  get shown(): readonly TravellingPassenger[] {
    return this.list.rows.filter(this.isFound)
  }

  isFound({ FullName }: TravellingPassenger): boolean {
    // A record without a name is found only by an empty search.
    return (FullName ?? '').includes(this.keyWords.trim())
  }

  load(): Promise<void> {
    return this.list.ask(() => this.#read())
  }

  onSearch(text: string): void {
    this.keyWords = text
  }

  toggle({ PersonCode }: TravellingPassenger): void {
    // From 2, 8 a toggle of 3 gives 2, 8, 3; a toggle of 2 then gives 8, 3.
    this.checked = this.checked.includes(PersonCode)
      ? this.checked.filter((code) => code !== PersonCode)
      : [...this.checked, PersonCode]
  }

  /** Somebody was entered or corrected. */
  refresh(saved: TravellingPassenger): Promise<void> {
    this.#keepCertificate(saved)
    return this.load()
  }

  /** Everybody ticked, also those whom the list does not show. */
  get selection(): TravellingPassenger[] {
    // Rows come first, so a freshly read record wins over the one from the card. A code found in
    // neither adds nobody.
    const known = [...this.list.rows, ...this.#chosen]
    return this.checked.flatMap((code) => known.find(({ PersonCode }) => PersonCode === code) ?? [])
  }

  #keepCertificate({ PersonCode, defaultCertificate }: TravellingPassenger): void {
    // Only the type is kept, so the number comes from the record as it is read next. A record
    // without a document leaves the earlier entry alone.
    if (defaultCertificate) this.#types.set(PersonCode, typeOf(defaultCertificate))
  }

  async #read(): Promise<Reply<TravellingPassenger[]>> {
    const { getPassengers, getProofTypes, getUserInfo } = this.#use
    const { ticketType, flightList } = this.#trip
    // All types serve to name documents; those of the category also take part in choosing the
    // default.
    const [passengers, all, accepted] = await Promise.all([
      getPassengers({ AccountCode: getUserInfo()?.Account ?? '' }),
      getProofTypes({}),
      getProofTypes({ ProductCategoryID: categoryOf(ticketType) }),
    ])
    const allTypes = (all.ok && all.value.ProofTypes) || []
    // An empty list only means that nothing is known.
    const proofTypes = accepted.ok && accepted.value.ProofTypes?.length ? accepted.value.ProofTypes : undefined
    // This runs after an `await`, where MobX no longer counts the code as part of an action.
    runInAction(() => {
      this.proofTypes = proofTypes
    })
    // Only the reply about passengers decides whether the load succeeds; lost replies about types
    // leave their lists empty. A settled type that the record no longer has gives way to the
    // default.
    return mapReply(passengers, ({ Passengers }) =>
      (Passengers ?? []).map((passenger) => {
        const { PersonCode } = passenger
        const Credentials = nameCertificates(passenger.Credentials, [...(proofTypes ?? []), ...allTypes])
        return {
          ...passenger,
          Credentials,
          defaultCertificate:
            Credentials.find((certificate) => typeOf(certificate) === this.#types.get(PersonCode)) ??
            getDefaultCertificate(Credentials, ticketType, proofTypes, flightList),
          ServiceItem: this.#chosen.find((other) => other.PersonCode === PersonCode)?.ServiceItem,
        }
      }),
    )
  }
}
