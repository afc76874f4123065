import type { CarHistoryAddress } from '~/services/methods/cars'
import type { DeliveryAddressForm } from '~/services/methods/company'
import type { BankAccountOwner, ReceivingAccount } from '~/services/methods/expense'
import type { PolicyContent } from '~/services/methods/policy'
import { Clock, type Time } from '../values/clock'
import type { Fen } from '../values/money'
import type { Application, OlderApplication } from './applications'
import type { Fault } from './Fault'
import type { Line, Message, Order } from './orders'

import { Railway } from './Railway'
import type { Estimate, Ride } from './rides'
import { TourTrade } from './tours'

export interface Company {
  code: string
  name: string
  /** The company that has the contract; many requests send it as `CompanyCode`. */
  signedCode: string
  /** 2: older applications. */
  approvalType: number
  /** From "V0" to "V3": what it has agreed on with the agency. */
  grade: string
  ageLimits: { lower: number; upper: number } | null
  hasAuthorisedPayment: boolean
  cash: Fen
  credit: Fen
  logo: string
}

export interface Department {
  code: string
  company: string
  /** Empty at the top. */
  parent: string
  name: string
}

interface CostCentre {
  id: number
  company: string
  name: string
  approvalRule: number | null
}

export interface Reason {
  id: number
  company: string
  kind: 'trip' | 'breach'
  text: string
}

export interface Policy {
  id: number
  company: string
  name: string
  /** The rule sets by product, as the client reads them. */
  rules: PolicyContent
}

export interface Role {
  id: number
  company: string
  name: string
  rights: Right[]
  /** Who approves in this role, and for which department; an empty one means all. */
  holders: { userCode: string; department: string }[]
}

export interface Right {
  key: string
  /** Names the right where departments are listed for it. */
  property: number
  /** Whom a right "…_Custom" reaches. */
  departments: string[]
}

export interface ApprovalLevel {
  order: number
  role: number
}

export interface ApprovalRule {
  id: number
  company: string
  name: string
  conditions: string[]
  orders: ApprovalLevel[]
  byProduct: { category: number; levels: ApprovalLevel[] }[]
  applications: ApprovalLevel[]
}

/** Approvers that a company names by person, for some products and travellers. */
interface CompanyApproval {
  company: string
  products: number[]
  travellers: string[]
  levels: string[][]
}

export interface Document {
  /** "ID", "PP" … */
  type: string
  number: string
  issuer?: string
  issued?: string
  from?: string
  until?: string
}

export interface MileageCard {
  airline: string
  number: string
}

/** One for each company that a human works in; they share their mobile number. */
export interface Person {
  userCode: string
  personCode: string
  phone: string
  email: string
  /** Plain: the accounts are made up, and one call compares another digest of it. */
  password: string
  name: string
  lastNameEn: string
  firstNameEn: string
  nickName: string
  isFemale: boolean
  birthday: string
  nationality: string
  documents: Document[]
  cards: MileageCard[]
  picture: string
  company: string
  department: string
  role: number
  policy: number | null
  costCentre: number
  approvalRule: number | null
  partnerIds: string[]
  /** The company has entered the number, and its owner has not proved it yet. */
  isPhoneUnbound?: boolean
  isCancelled: boolean
}

/** Somebody outside the company whom an account books for. */
export interface OutsideTraveller {
  owner: string
  code: string
  name: string
  lastNameEn: string
  firstNameEn: string
  isFemale: boolean
  birthday: string
  nationality: string
  documents: Document[]
  contacts: { type: string; value: string; countryCode: string }[]
  cards: MileageCard[]
}

export interface InvoiceTitle {
  id: number
  owner: string
  /** 1 a person, 2 a company. */
  kind: 1 | 2
  title: string
  taxNumber: string
  address: string
  phone: string
  bank: string
  bankAccount: string
  isDefault: boolean
}

/** An invoice that was asked for; its files are there a little later. */
export interface Invoice {
  number: string
  owner: string
  title: string
  /** 5 ordinary and 6 special electronic, 3 on paper. */
  nature: number
  amount: Fen
  /** Numbers of the order lines. */
  lines: string[]
  made: Time
  files: number
}

/** A request to the service desk. */
export interface ServiceTicket {
  id: number
  owner: string
  title: string
  /** 1 business, 2 complaint, 4 fault, 7 feedback, 5 other. */
  kind: number
  order: string
  text: string
  contact: { name: string; phone: string }
  made: Time
  /** 1 new, 7 in work, 2 done, 3 sent back, 4 closed. */
  steps: { by: string; status: number; time: Time; remark: string }[]
}

export interface Coupon {
  code: string
  /** Nobody's until somebody activates it. */
  owner: string
  /** 1 to 5 discount coupons, 6 cash coupons. */
  kind: number
  /** The product category that a discount is for. */
  category: number
  name: string
  remark: string
  amount: Fen
  from: Time
  until: Time
  /** The order that used it. */
  order: string
}

/** An adviser of the travel service. */
export interface Adviser {
  userCode: string
  name: string
  phone: string
  score: number
  comments: number
}

/** A question or suggestion for the service desk. */
export interface Question {
  owner: string
  title: string
  text: string
  asked: Time
}

/** A search holds only its question and how often its answer was asked for; what it finds is computed. */
export interface SearchJob {
  question: unknown
  made: Time
  polls: number
}

/** Everything behind the backend for one visitor; what one account does the others see. */
export class World {
  readonly clock = new Clock()
  faults: Fault[] = []
  /** What may be a client's slip but must not stop its user. */
  readonly suspicions: string[] = []
  /** What clients logged last. */
  readonly logs: { method: string; entry: unknown }[] = []
  /** When a code was sent to a phone or an address. */
  readonly codes = new Map<string, Time>()
  /** When a login without a password named an account: for some minutes its record may be asked for without a token. */
  readonly named = new Map<string, Time>()
  /** Companies whose set-up has begun and not ended: until then nobody is there who could sign in. */
  readonly settingUp = new Set<string>()

  /** The newest app; the packaged pages are bundle 1. */
  readonly version = { VersionNr: '1.0.0', Label: 1, Remark: '', UpdateURL: 'https://app.example/download' }

  readonly companies = new Map<string, Company>()
  readonly departments = new Map<string, Department>()
  readonly costCentres = new Map<number, CostCentre>()
  readonly reasons: Reason[] = []
  readonly policies = new Map<number, Policy>()
  readonly roles = new Map<number, Role>()
  readonly approvalRules = new Map<number, ApprovalRule>()
  readonly companyApprovals: CompanyApproval[] = []
  /** By user code. */
  readonly persons = new Map<string, Person>()
  readonly outsideTravellers = new Map<string, OutsideTraveller>()
  readonly invoiceTitles = new Map<number, InvoiceTitle>()
  readonly invoices = new Map<string, Invoice>()
  /** The addresses of the files that were packed for a download, by the archive's name. */
  readonly invoiceArchives = new Map<string, string[]>()
  /** Receiving accounts of the expense system. */
  readonly bankAccounts = new Map<string, { owner: string; account: ReceivingAccount & BankAccountOwner }>()
  readonly questionnaires = new Map<string, { CompanyName: string; UserName: string; Phone: string }>()
  readonly serviceTickets = new Map<number, ServiceTicket>()
  readonly deliveryAddresses = new Map<number, DeliveryAddressForm>()
  readonly coupons = new Map<string, Coupon>()
  readonly advisers: Adviser[] = []
  readonly questions: Question[] = []
  /** What people have uploaded to the host of faces, by path. */
  readonly pictures = new Map<string, { type: string; bytes: Buffer }>()
  readonly jobs = new Map<string, SearchJob>()
  /** By number, in the order of booking. */
  readonly orders = new Map<string, Order>()
  /** Numbers of the tickets whose holders have checked in. */
  readonly checkedIn = new Set<string>()
  readonly messages: Message[] = []
  readonly estimates = new Map<string, Estimate>()
  readonly railway = new Railway()
  /** Where somebody went before, by user code, the newest first. */
  readonly rideAddresses = new Map<string, CarHistoryAddress[]>()
  readonly rides = new Map<string, Ride>()
  readonly tours = new TourTrade()
  readonly applications = new Map<number, Application>()
  readonly olderApplications = new Map<number, OlderApplication>()

  readonly #counters = new Map<string, number>()

  #moment: Time | undefined

  get now(): Time {
    return this.#moment ?? this.clock.now()
  }

  /** Does something at a moment that has passed: a step that was due, or what happened before the world was asked. */
  at<T>(moment: Time, act: () => T): T {
    const outer = this.#moment
    this.#moment = moment
    try {
      return act()
    } finally {
      this.#moment = outer
    }
  }

  /** The next number of a kind; every world counts alike. */
  next(kind: string, first = 1): number {
    const number = this.#counters.get(kind) ?? first
    this.#counters.set(kind, number + 1)
    return number
  }

  findOrder(number: string | null | undefined): Order | undefined {
    return this.orders.get(number ?? '') ?? this.findLine(number)?.order
  }

  /** By number, id, GUID in any case, locator or ride. */
  findLine(name: string | number | null | undefined): { order: Order; line: Line } | undefined {
    const text = String(name ?? '').toLowerCase()
    if (!text) return undefined
    for (const order of this.orders.values())
      for (const line of order.lines)
        if (
          line.number === text ||
          String(line.id) === text ||
          line.guid === text ||
          line.locator.toLowerCase() === text ||
          line.car?.ride.toLowerCase() === text
        )
          return { order, line }
    return undefined
  }

  findPerson(codeOrPhone: string | null | undefined): Person | undefined {
    if (!codeOrPhone) return undefined
    return (
      this.persons.get(codeOrPhone) ??
      [...this.persons.values()].find(({ personCode, phone }) => personCode === codeOrPhone || phone === codeOrPhone)
    )
  }
}
