/*
 * Shows the names of a traveller and, below them, the document for the trip or its faults. Both
 * kinds of record are first brought to one shape of names, which is then checked with the document
 * against the trip. Each fault gets a line of its own, and the document is shown only if there is
 * one and it fits.
 */
import type { ReactNode } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { getCertificateDisplay } from '~/services/travellers/travellers'
import { checkCertificate, numberOf, typeOf } from '~/services/travellers/tripCertificate'
import type { TravellersTrip, TravellingEmployee, TravellingPassenger } from './records'
import styles from './TravellerFacts.module.css'

interface TravellerFactsProps {
  traveller: TravellingEmployee | TravellingPassenger
  /**
   * The check needs just these two, so a caller can do without a whole trip.
   */
  trip: Pick<TravellersTrip, 'ticketType' | 'proofTypes'>
  /** The whole number, where the user must tell documents apart. */
  isNumberShown?: boolean
  children?: ReactNode
}

/**
 * The presence of the key `PersonName` decides, even if its value is empty. The English names come
 * as last, then first.
 */
const namesOf = (traveller: TravellingEmployee | TravellingPassenger) =>
  'PersonName' in traveller
    ? { name: traveller.PersonName, english: [traveller.PersonLastNameEN, traveller.PersonFirstNameEN] }
    : { name: traveller.FullName, english: [traveller.LastNameEn, traveller.FirstNameEn] }

/** The names of a traveller and the document for the trip, or what is wrong with it. */
export function TravellerFacts({ traveller, trip, isNumberShown, children }: TravellerFactsProps) {
  const { name, english } = namesOf(traveller)
  const certificate = traveller.defaultCertificate
  // The check gets both English names, blanks included, while the line of names drops blanks: 'LI'
  // and '' are shown as 'LI', without a slash.
  const { isFitting, faults } = checkCertificate(certificate, english, trip.ticketType, trip.proofTypes)
  return (
    <div className={styles.facts}>
      <p className={styles.names}>
        {name} <span className={styles.english}>{english.filter(Boolean).join('/')}</span>
      </p>
      {faults.map((fault) => (
        <p key={fault} className={styles.fault}>
          <Iconfont icon="info" /> {fault}
        </p>
      ))}
      {certificate && isFitting && (
        <p className={styles.document}>
          {certificate.CertificateName || '证件'}：
          {isNumberShown ? numberOf(certificate) : getCertificateDisplay(typeOf(certificate), numberOf(certificate))}
        </p>
      )}
      {children}
    </div>
  )
}
