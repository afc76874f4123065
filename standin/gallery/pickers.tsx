import { useState } from 'react'
import { Card } from '~/components/display/Card'
import { DatePicker } from '~/components/pickers/DatePicker'
import { DateRange } from '~/components/pickers/DateRange'
import { Sample } from './frame/Sample'

export default function Pickers() {
  const [day, setDay] = useState('2026-03-18')
  const [range, setRange] = useState(['2026-03-18', ''])
  return (
    <Sample name="DatePicker, DateRange" bare>
      <Card rows>
        <DatePicker label="开始时间" required value={day} minDate="2026-03-10" onChange={setDay} />
        <DatePicker label="出发时间" mode="datetime" value="2024-03-31 08:07" />
        <DatePicker label="出生日期" />
        <DatePicker label="出生日期" disabled value="1990-01-01" />
        <DateRange label="出差日期" value={range} onChange={setRange} />
        <DateRange label="证件有效期" value={['']} />
        <DateRange label="免打扰" mode="time" value={['22:00', '07:30']} isEditing={false} />
      </Card>
    </Sample>
  )
}
