import type { AccountMethods } from './account'
import type { AfterSalesMethods } from './afterSales'
import type { ApplicationMethods } from './applications'
import type { CarMethods } from './cars'
import type { CompanyMethods } from './company'
import type { ExpenseMethods } from './expense'
import type { FlightMethods } from './flights'
import type { HelpMethods } from './help'
import type { HotelMethods } from './hotels'
import type { InsuranceMethods } from './insurance'
import type { JourneyMethods } from './journeys'
import type { LogMethods } from './logs'
import type { MessageMethods } from './messages'
import type { OrderMethods } from './orders'
import type { PaymentMethods } from './payments'
import type { PlaceMethods } from './places'
import type { PolicyMethods } from './policy'
import type { RailwayAccountMethods } from './railwayAccount'
import type { RegistrationMethods } from './registration'
import type { TrainMethods } from './trains'
import type { TravelMethods } from './travel'
import type { UncalledMethods } from './uncalled'

/**
 * Every backend method: its name, what it is asked and what it answers. Client and stand-in backend are both checked
 * against it. One file for each business area; a method of which only `Code` is read answers `null`.
 */
export interface BackendMethods
  extends AccountMethods,
    AfterSalesMethods,
    ApplicationMethods,
    CarMethods,
    CompanyMethods,
    ExpenseMethods,
    FlightMethods,
    HelpMethods,
    HotelMethods,
    InsuranceMethods,
    LogMethods,
    JourneyMethods,
    MessageMethods,
    OrderMethods,
    PaymentMethods,
    PlaceMethods,
    PolicyMethods,
    RailwayAccountMethods,
    RegistrationMethods,
    TrainMethods,
    TravelMethods,
    UncalledMethods {}

export type MethodName = keyof BackendMethods
export type RequestOf<M extends MethodName> = BackendMethods[M]['request']
export type ResultOf<M extends MethodName> = BackendMethods[M]['result']
