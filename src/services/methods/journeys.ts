import type { List } from './List'

/** A booked trip as the itineraries have it: its kind says which of the lists is filled. */
export interface CustomerJourneyInfo {
  ProductCategoryID: number
  SOShortNr: string
  BookerID: string
  DepartureDate: string
  ArrivalDate: string
  ElapsedTime: string
  /** For a ride its start and destination, joined by "-". */
  DisplayName: string
  /** The tickets, one for each traveller. */
  CustomerTickets: List<{ PassengerName: string; TicketNrDisplay: string }>
  CustomerFlights: List<CustomerFlight>
  CustomerTrains: List<CustomerTrain>
  CustomerHotels: List<CustomerHotel>
  CustomerCars: List<{
    ProductCode: string
    ProductName: string
    ModelName: string
    PickUpLocation: string
    ReturnLocation: string
  }>
  CustomerInsurances: List<{ ProductName: string; EffectiveStart: string; EffectiveEnd: string; DayQty: number }>
}

export interface CustomerFlight {
  CarrierAirline: string
  FlightNr: string
  AirEquipmentType: string
  CabinClass: string
  CabinCode: string
  DepartureAirportName: string
  DepartureTerminal: string
  ArrivalAirportName: string
  ArrivalTerminal: string
  /** In kilometres. */
  Distance: number
}

export interface CustomerTrain {
  TrainNr: string
  DepartureTrainStationName: string
  ArrivalTrainStationName: string
  DepartureDate: string
  ArrivalDate: string
  CabinClass: string
  CabinCode: string
  /** The seats, one for each ticket, joined by commas. */
  Seat: string
  ElapsedTime: string
}

export interface CustomerHotel {
  HotelCName: string
  RoomTypeName: string
  BreakfastQty: number
  CheckInDate: string
  CheckOutDate: string
  DayQty: number
  RoomQty: number
  HotelStreet: string
  HotelReceptionTel: string
}

export interface JourneyMethods {
  'QelApi.Tundral.CustomerJourneyByConditionGet': {
    request: {
      /** Journeys are found by their traveller, or else by the company and the department of their booker. */
      PassengerCode?: string
      BookerCompanyCode?: string
      BookerDepartmentCode?: string
      PageCount: number
      PageSize: number
      StartDate: string
      EndDate: string
      /** Joined by commas. */
      ProductCategoryID?: string
      IsPassengerOutTicket: true
      IsDesc?: boolean
    }
    result: { CustomerJourneyInfos: List<CustomerJourneyInfo>; RowCount?: number }
  }
}
