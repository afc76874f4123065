import type { List } from './List'

/** What marks the calls of test accounts. */
interface Marked {
  IsEnv?: true
}

/** The start or the destination of a ride. */
export interface RideEnd {
  Latitude: number
  Longitude: number
  Address: string
  AddressDetail: string
  CityId: string
}

/** What the suppliers ask for one class of car. */
export interface CarClassOffers {
  VehicleId: number
  VehicleName: string
  PriceList: List<CarOffer>
}

export interface CarOffer {
  SupplierId: string
  SupplierName: string
  SupplierUrl: string
  TotalFee: number
  PriceMark: string
  VehicleName: string
}

export interface CarRoute {
  /** The first pair in degrees, the others as differences in millionths. */
  polyline: List<number>
  /** How fast the traffic goes on pieces of the line. */
  speed?: List<{ polyline_idx: [number, number]; level: number }>
  /** In metres. */
  distance: number
  /** In minutes. */
  duration: number
}

/**
 * The statuses of a ride in the order in which it goes through them. "inavlid", the cancelled ones and "SendDriver"
 * stand outside this order.
 */
export type RideStatus =
  | 'dispatching'
  | 'dispatched'
  | 'driverStartService'
  | 'driverArrived'
  | 'inService'
  | 'endService'
  | 'completed'
  | 'payed'
  | 'inavlid'
  | 'canceling'
  | 'canceled'
  | 'SendDriver'

export interface RidePlace {
  Latitude: number
  Longitude: number
  Address: string
  AddressDetail: string
  CityName: string
}

export interface Ride {
  OrderDetail: {
    status: RideStatus
    /** "预约" when it was ordered for later. */
    bookingType: string
    /** Times in milliseconds. */
    departureTime: number
    driverArrivedTime?: number
    endServiceTime?: number
    startAddress: RidePlace
    endAddress: RidePlace
    supplierName: string
    vehicleGroupName?: string
    distance?: number
    duration?: number
    estimateDistance?: number
    estimateDuration?: number
  }
  DriverDetail?: {
    vehicleNo: string
    vehicleColor: string
    vehicleModel: string
    driverName: string
    driverScore: string
    driverPhone: string
  }
  PriceDetail?: { TotalPrice: number; PriceList: List<{ FeeName: string; Fee: number }> }
}

export interface CarHistoryAddress {
  Address: string
  AddressDetail: string
  City: string
  Latitude: number
  Longitude: number
}

export interface CarMethods {
  'QelApi.RentCar.QueryProductList': {
    request: Marked & {
      /** "1" for a ride at once, "2" for a later one. */
      BookingType: '1' | '2'
      UseTime: string
      ContactPhone: string
      DepartAddress: RideEnd
      ArriveAddress: RideEnd
    }
    /** `orderId` names the estimate; the order is made under it. */
    result: { orderId?: string; productPriceList: List<CarClassOffers> }
  }
  'QelApi.RentCar.CarDriving': {
    /** Places as "latitude,longitude". */
    request: {
      startLocation: string
      endLocation: string
      accuracy?: 1
      policy?: 'TRIP'
      /** Empty until the car's direction is known. */
      heading?: number | ''
      road_type?: 3
    }
    result: { routes: List<CarRoute> }
  }
  'QelApi.RentCar.CarGetAddress': {
    request: { location: string }
    result: {
      data?: {
        formatted_addresses: { recommend: string }
        /** With "市". */
        ad_info: { city: string }
        location: { lat: number; lng: number }
      }
    }
  }
  'QelApi.RentCar.QueryCityList': {
    request: Marked & { ContactPhone: string }
    /** City names without "市". */
    result: { Data: List<{ CityList: List<{ CityName: string; CityId: string }> }> }
  }
  'QelApi.RentCar.QueryOrderList': {
    request: Marked & {
      Page: number
      Size: number
      ContactPhone: string
      Phone: string
      CreateTimeStart: string
      CreateTimeEnd: string
    }
    result: { Data: List<{ OrderId: string; Status: RideStatus; UserPhone: string }> }
  }
  'QelApi.RentCar.QueryOrderDetail': {
    request: Marked & { OrderId: string; ContactPhone: string }
    /** Empty while the supplier knows nothing of a ride that was just called. */
    result: Partial<Ride>
  }
  'QelApi.RentCar.QueryDriverLocation': {
    request: Marked & { OrderId: string; ContactPhone: string }
    /** Both are empty while the driver's position is unknown. */
    result: { DriverLat?: string; DriverLng?: string }
  }
  'QelApi.RentCar.YCCancelOrder': {
    /** With `force` false the ride is not cancelled: the answer only says what that would cost. */
    request: Marked & { OrderId?: string; orderId?: string; ContactPhone: string; force?: boolean }
    result: { CancelAmount?: number } | null
  }
  'QelApi.RentCar.UpdateOrderStatus': {
    request: { PSOShortNr: string }
    result: null
  }
  'QelApi.RentCar.CreateLogs': {
    request: { OrderID: string; ErrorLog: string }
    result: null
  }
  'QelApi.RentCar.SaveHistory': {
    request: CarHistoryAddress & { UserCode: string }
    result: null
  }
  'QelApi.RentCar.HistoryRecordAddress': {
    request: { UserCode: string; Size?: number; City?: string }
    result: { Address: List<CarHistoryAddress> }
  }
  'QelApi.RentCar.DeleteHistory': {
    request: { UserCode: string; City: string }
    result: null
  }

  /** What the company has paid for the user's rides today, and the user's oldest ride still to pay. */
  'QelApi.Tundral.CheckPendingPayedCarRental': {
    request: { BookerID: string; SOShortNr?: string }
    result: {
      CurrentDatePublicAmount?: number
      SOShortNr?: string
      PSOShortNr?: string
      TotalAmount?: number
      PublicAmount?: number
      PrivateAmount?: number
      PaymentMethodID?: number
    }
  }
  /** Finds the number of the order to which a ride belongs. */
  'QelApi.Tundral.OrderNrByNrGet': {
    request: Marked & { Nr: string; InputIDType: 7; OutputIDType: 2; IsClose: false }
    result: { SOShortNr?: string }
  }
  'QelApi.Tundral.SimOrderGet': {
    request: { OrderID: string }
    result: { Order: { StatusID: number } }
  }
  'QelApi.Tundral.SalesOrderByUserCodeGet': {
    request: { SOShortNr: string; BookerID: string }
    result: {
      SalesOrder: {
        SOShortNr: string
        /** 15: the price has changed. */
        CustomerDocStatusID: number
        IsPayable: boolean
        /** One entry for each offer that was called. */
        ProductSalesOrders: { PSOCarRentals: List<unknown> }[]
        SalesOrderMessages: List<{ MessageTypeID: number; Content: string }>
      }
    }
  }
}
