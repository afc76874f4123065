/*
 * Lists which identity documents can be used for which kind of product. Categories are the numbers
 * of `ProductCategory`, so a document fits a booking if its list contains the category of the
 * product. A hotel, for example, takes only `ID` and `PP`.
 */
import { ProductCategory } from '../../../src/services/codes/productCategory'

/**
 * Taken out by name to keep the rows short; a further category has to be added here before a row
 * can use it.
 */
const { DomesticFlight, InternationalFlight, Train, Hotel } = ProductCategory

/** Types of identity documents, and the product categories that take them. */
export const certificateTypes: { code: string; name: string; categories: number[] }[] = [
  { code: 'ID', name: '身份证', categories: [DomesticFlight, Train, Hotel] },
  { code: 'PP', name: '护照', categories: [DomesticFlight, InternationalFlight, Train, Hotel] },
  { code: 'IP', name: '电子护照', categories: [DomesticFlight, InternationalFlight] },
  { code: '10', name: '军人证', categories: [DomesticFlight] },
  { code: '11', name: '回乡证', categories: [DomesticFlight, InternationalFlight, Train] },
  { code: '12', name: '台胞证', categories: [DomesticFlight, InternationalFlight, Train] },
  { code: '58', name: '台湾通行证', categories: [InternationalFlight] },
  { code: 'G', name: '海员证', categories: [Train] },
  { code: 'F', name: '外国人永久居留证', categories: [DomesticFlight, Train] },
  { code: '13', name: '港澳通行证', categories: [InternationalFlight, Train] },
  { code: '14', name: '户口本', categories: [DomesticFlight] },
  { code: '15', name: '出生证明', categories: [DomesticFlight] },
  { code: 'NI', name: '其他证件', categories: [DomesticFlight, InternationalFlight] },
]
