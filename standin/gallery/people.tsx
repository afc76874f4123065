/*
 * Puts the traveller components together as a booking would, and shows a few single rows and a
 * notice beside them. In Booking the ticket type decides which certificate types are loaded, and
 * these go to the lists of travellers with the flights. The picker's choice passes through
 * `choose`, which prepares certificates before the employees reach the lists. Edits come back
 * through onChange, so the read-only list at the end shows the same employees.
 */
import { useEffect, useState } from 'react'
import { OrganizeItem } from '~/components/company/OrganizeItem'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { Segmented } from '~/components/kit/forms/Segmented'
import { Notice } from '~/components/kit/popups/Notice'
import { NationalityItem } from '~/components/places/NationalityItem'
import { PhoneItem } from '~/components/places/PhoneItem'
import { EmployeePicker } from '~/components/travellers/employees/EmployeePicker'
import type { TravellingEmployee, TravellingPassenger } from '~/components/travellers/records'
import { SelectPassenger } from '~/components/travellers/SelectPassenger'
import { SelectStaff } from '~/components/travellers/SelectStaff'
import type { CertificateType, DepartmentRecord } from '~/services/methods/company'
import type { Nationality } from '~/services/methods/places'
import { CertificateInfo, categoryOf, type TravellerSelection } from '~/services/travellers/travellers'
import { getDefaultCertificate, nameCertificates } from '~/services/travellers/tripCertificate'
import { Sample } from './frame/Sample'

const place = (cityNameCn: string) => ({ cityNameCn })
/**
 * Holds only the cities of one flight, from 上海 to 巴黎. `as never` lets this fragment pass for the
 * full type, so the compiler will not tell when a component starts to need another field.
 */
const flightList = [
  {
    Segment: {
      ClassAvail: [{ Flight: { DepartureInfo: place('上海'), ArrivalInfo: place('巴黎') } }],
    },
  },
] as never

const line = { PassengerIndex: 0, FlightIndex: 0, Action: 0, CurrencyID: 4 } as const
/**
 * Two services and a seat, all on passenger 0 and flight 0: 380 + 65 + 120 makes 565 in extras.
 */
const extras = {
  ServiceList: [
    { ...line, Remark: '托运行李', Amount: 380 },
    { ...line, Remark: '餐食', Amount: 65 },
  ],
  Seats: [{ ...line, SeatKey: '31A', Remark: 'A31', Amount: 120 }],
} as never

/**
 * `own` is spread last, so it overrides the defaults. An employee given none of its own has an
 * empty Proofs, not a missing one.
 */
const employee = (PersonCode: string, PersonName: string, own: Partial<TravellingEmployee>): TravellingEmployee => ({
  PersonCode,
  PersonName,
  Sex: 1,
  CompanyCode: 'C01',
  DepartmentCode: 'D8',
  DepartmentName: '华东销售中心',
  Proofs: [],
  Annts: [],
  ...own,
})
const identityCard = { Name: 'ID', Value: '310104199001012719', CertificateName: '身份证' }
const passport = { Name: 'PP', Value: 'E12345678', CertificateName: '护照', EndDate: '2030-01-01' }
/**
 * The three differ in their documents: the first has two and extras, the second only a passport,
 * the third none and a very long name.
 */
const staff = [
  employee('1', '陈思远', {
    PersonLastNameEN: 'CHEN',
    PersonFirstNameEN: 'SIYUAN',
    Proofs: [identityCard, passport],
    defaultCertificate: identityCard,
    ServiceItem: extras,
  }),
  employee('2', '林若溪', { Proofs: [passport], defaultCertificate: passport }),
  employee('3', '欧阳慕容·阿卜杜热合曼·买买提艾力', { PersonLastNameEN: 'OUYANGMURONG' }),
]

/** A page that books: who travels is chosen, corrected, and shown again. */
function Booking() {
  const [ticketType, setTicketType] = useState(0)
  // Undefined means that the types are still loading; an empty list means that the reply failed or
  // held none.
  const [proofTypes, setProofTypes] = useState<CertificateType[]>()
  const [chosen, setChosen] = useState<TravellerSelection>([])
  // Starts with the sample staff while `chosen` is empty, so the lists have content before anybody
  // is picked. The first choice replaces the samples.
  const [employees, setEmployees] = useState(staff)
  const [passengers, setPassengers] = useState<TravellingPassenger[]>([])
  const [isChoosing, setChoosing] = useState(false)
  useEffect(() => {
    // Cleared before the request, so that the types of the previous ticket type are not offered
    // while the new ones load.
    setProofTypes(undefined)
    void CertificateInfo.getList({ ProductCategoryID: categoryOf(ticketType) }).then((reply) =>
      setProofTypes((reply.ok && reply.value.ProofTypes) || []),
    )
  }, [ticketType])

  // Keeps the selection twice: `chosen` holds everybody for the field and the picker, `employees`
  // only those whose records carry Proofs. Somebody without them is named in the field but missing
  // from the lists.
  function choose(selection: TravellerSelection): void {
    setChosen(selection)
    const full = selection.filter((person): person is TravellingEmployee => person.Proofs !== undefined)
    setEmployees(
      full.map((person) => {
        // The names come first because the default certificate is picked from this named list.
        // While the types are still loading, both calls get an empty list.
        const Proofs = nameCertificates(person.Proofs, proofTypes ?? [])
        return { ...person, Proofs, defaultCertificate: getDefaultCertificate(Proofs, ticketType, proofTypes ?? []) }
      }),
    )
  }

  // Spread into all three lists, so they agree on ticket type, certificate types and flights.
  const trip = { ticketType, proofTypes, flightList }
  return (
    <Cards>
      <Segmented
        options={[
          { label: '国内', value: 0 },
          { label: '国际', value: 1 },
        ]}
        value={ticketType}
        onChange={setTicketType}
      />
      <Card rows>
        <InfoItem
          label="出行人"
          isEditing
          value={chosen.map(({ PersonName }) => PersonName).join('、')}
          onClick={() => setChoosing(true)}
        />
      </Card>
      {isChoosing && (
        <EmployeePicker
          staffData={chosen}
          productType={ticketType}
          onChange={choose}
          onBack={() => setChoosing(false)}
        />
      )}
      <SelectStaff {...trip} employees={employees} onChange={setEmployees} />
      <SelectPassenger {...trip} passengers={passengers} onChange={setPassengers} />
      <SelectStaff {...trip} employees={employees} isEditing={false} onChange={setEmployees} />
    </Cards>
  )
}

function Rows() {
  // The whole record is kept, so the code and the name shown for it change together. Before a
  // choice both are undefined.
  const [country, setCountry] = useState<Nationality>()
  const [department, setDepartment] = useState<DepartmentRecord>()
  const [phone, setPhone] = useState('')
  const [areaCode, setAreaCode] = useState('86')
  return (
    <Card rows>
      <NationalityItem label="国籍" value={country?.Code} text={country?.CName} onChange={setCountry} />
      <OrganizeItem
        label="所属组织"
        value={department?.DepartmentCode}
        text={department?.NameCn}
        onChange={setDepartment}
      />
      <PhoneItem value={phone} areaCode={areaCode} onChange={setPhone} onAreaCode={setAreaCode} />
    </Card>
  )
}

export default function People() {
  return (
    <>
      <Sample name="EmployeePicker, SelectStaff, SelectPassenger: sign in on the phone first" bare>
        <Booking />
      </Sample>
      <Sample name="NationalityItem, OrganizeItem, PhoneItem" bare>
        <Rows />
      </Sample>
      <Sample name="Notice" bare>
        <Notice content="<p>受台风影响，<b>上海</b>两场今日取消全部航班。</p><p>已购票旅客可免费退改，请在起飞前办理。</p>" />
      </Sample>
    </>
  )
}
