/*
 * Shows the pickers for trees, dates, cities and lists as rows of a form. Values that can change
 * live in the state of Pickers and return through onChange; rows without onChange show a fixed
 * value. One list of cities serves both city rows, directly in the first and through the Cities
 * component in the second.
 */
import { useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { BirthdayItem } from '~/components/kit/pickers/BirthdayItem'
import { DatePicker } from '~/components/kit/pickers/DatePicker'
import { DateRange } from '~/components/kit/pickers/DateRange'
import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { TreeSelect } from '~/components/kit/pickers/TreeSelect'
import { CityPicker1 } from '../../src/parked/kit/CityPicker1'
import { Sample } from './frame/Sample'

interface Department {
  code: string
  name: string
  children?: Department[]
}
/**
 * Three levels deep with branches of unequal length. The selected '12' is a leaf on the second
 * level, and '111' has a name long enough to test wrapping.
 */
const departments: Department[] = [
  {
    code: '1',
    name: '总部',
    children: [
      {
        code: '11',
        name: '销售中心',
        children: [{ code: '111', name: '华东区域销售与客户成功中心（上海张江高科技园区第二办公楼）' }],
      },
      { code: '12', name: '总裁办公室' },
    ],
  },
  { code: '2', name: '分公司', children: [{ code: '21', name: '成都分公司' }] },
]

/**
 * Adapts ListPicker to CityPicker1, which is given a component with onBack where ListPicker takes
 * onClose. `cities` is declared below, but it is read only on render, when the module has finished
 * loading.
 */
const Cities = ({ onChange, onBack }: { onChange: (city: string) => void; onBack: () => void }) => (
  <ListPicker {...cities} onChange={onChange} onClose={onBack} />
)
const cities = {
  title: '城市列表',
  rows: ['北京', '上海', '广州'],
  // A city is a plain string that is its own key and label, so the names in `rows` must be unique.
  keyOf: (city: string) => city,
  textOf: (city: string) => city,
}

export default function Pickers() {
  // One entry for each end of the route, '' while unchosen. The picker may hand back missing
  // entries, which its onChange turns into '' to keep this a list of strings.
  const [legs, setLegs] = useState(['', ''])
  const [city, setCity] = useState('')
  const [department, setDepartment] = useState('12')
  const [day, setDay] = useState('2026-03-18')
  const [birthday, setBirthday] = useState('')
  // The empty second entry is a range whose end is still open. The fixed time range below shows
  // another case: it runs past midnight, from 22:00 to 07:30.
  const [range, setRange] = useState(['2026-03-18', ''])
  return (
    <>
      <Sample name="TreeSelect">
        <TreeSelect treeList={departments} value={department} onChange={({ code }) => setDepartment(code)} />
      </Sample>
      <Sample name="DatePicker, BirthdayItem, DateRange" bare>
        <Card rows>
          <DatePicker label="开始时间" required value={day} minDate="2026-03-10" onChange={setDay} />
          <DatePicker label="出发时间" mode="datetime" value="2024-03-31 08:07" />
          <BirthdayItem value={birthday} onChange={setBirthday} />
          <DatePicker label="出生日期" disabled value="1990-01-01" />
          <DateRange label="出差日期" value={range} onChange={setRange} />
          <DateRange label="证件有效期" value={['']} />
          <DateRange label="免打扰" mode="time" value={['22:00', '07:30']} isEditing={false} />
        </Card>
      </Sample>
      <Sample name="ListPickerItem, CityPicker1" bare>
        <Card rows>
          <ListPickerItem label="所在城市" required value={city} list={cities} onChange={setCity} />
          <CityPicker1
            label="行程"
            value={legs}
            list={Cities}
            onChange={(next) => setLegs(next.map((leg) => leg ?? ''))}
          />
          <CityPicker1 label="开户省市" value={['']} list={Cities} />
        </Card>
      </Sample>
    </>
  )
}
