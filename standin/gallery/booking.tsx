/*
 * Shows the parts of a booking form: the bar with the total, the choice of payment, the choice of
 * a document and the explanations that open on demand. Plain objects stand where a page would pass
 * its store, and state keeps the chosen payment, document and tick. The samples do not influence
 * each other.
 */
import { useState } from 'react'
import { BookToolbar, type PriceDetailLine } from '~/components/booking/BookToolbar'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { PaymentCard } from '~/components/payments/PaymentCard'
import { ProofItem } from '~/components/travellers/certificates/ProofItem'
import { showToast } from '~/platform/overlay'
import { PayWay, paymentPair } from '~/services/payments/paymentMethods'
import type { CertificateRecord } from '~/services/travellers/tripCertificate'
import { Row, Sample } from './frame/Sample'

/**
 * Covers the awkward lines of a price list: a count of 0, a count left out, a long title with a
 * large price, and a negative price for a discount.
 */
const lines: PriceDetailLine[] = [
  { title: '成人票价', price: 1120, number: 1 },
  { title: '儿童票价', price: 560, number: 0 },
  {
    title: '上海虹桥国际机场华美达广场酒店 高级双床房（含双早）',
    desc: { value: '每间晚' },
    price: 12860.5,
    number: 12,
  },
  { title: '服务费', desc: { value: '每单' }, price: 10 },
  { title: '优惠券', price: -50, number: 1 },
]
/**
 * A plain object with the two properties that the bar reads. The total is a fixed figure and is
 * not added up from the lines, so a sample can override it by a spread and keep the same lines.
 */
const priced = { getTotalPrice: 1170, getDetailData: lines }

/**
 * The two records differ in shape on purpose of the type: one has Name and Value, the other
 * ProofType and Number. CertificateName is what both share and what the field displays.
 */
const documents = [
  { Name: 'ID', Value: '310104199001012719', CertificateName: '身份证' },
  { ProofType: 'PP', Number: 'E12345678', CertificateName: '护照' },
]

export default function Booking() {
  // Starts with the first of the offered records itself, not a copy, so that it is one of the
  // credentials.
  const [certificate, setCertificate] = useState<CertificateRecord | undefined>(documents[0])
  // The pair comes from the same function that fills the options below, so the monthly option
  // matches from the start.
  const [payment, setPayment] = useState(paymentPair(PayWay.Month))
  // Makes visible that opening the explanation inside the CheckItem leaves the tick as it is.
  const [isTicked, setTicked] = useState(false)
  return (
    <>
      <Sample name="BookToolbar: filling in, ready to be sent, dear, with a note" bare>
        <BookToolbar store={priced} isEditing onSubmit={() => showToast({ title: '下一步' })} />
        <BookToolbar store={{ ...priced, getTotalPrice: 1286000.5 }} title="改签费用" showZero />
        <BookToolbar store={{ getTotalPrice: 0, getDetailData: [] }} text="到店付 ¥380" />
      </Sample>
      <Sample name="PaymentCard" bare>
        <PaymentCard
          options={[
            { name: '现付', ...paymentPair(PayWay.Now) },
            { name: '月结', text: '(企业额度剩余：￥48200)', ...paymentPair(PayWay.Month) },
          ]}
          value={payment}
          onChange={setPayment}
        />
      </Sample>
      <Sample name="ProofItem" bare>
        <Card rows>
          <ProofItem
            label="证件类型"
            isEditing
            ProductCategoryID={9}
            credentials={documents}
            selectedCertificate={certificate}
            value={certificate?.CertificateName}
            onChange={setCertificate}
          />
          <ProofItem label="证件类型" value="护照" />
        </Card>
      </Sample>
      <Sample name="DescribePopup, DescribeModal">
        <Row>
          <DescribePopup title="取消规则" content={'入住前一天18:00前可免费取消\n之后取消收取首晚房费'} />
          <DescribePopup renderContent="没有内容" />
          <DescribePopup title="保障详情" renderContent="等待内容" isLoading />
          <DescribeModal
            title="违反政策"
            content={'舱位等级超标\n未提前3天预订'}
            renderContent="您所选的航班已违背差旅政策"
          />
        </Row>
        <CheckItem checked={isTicked} onChange={() => setTicked(!isTicked)}>
          点说明不会勾选 <DescribeModal content="只有说明。" />
        </CheckItem>
      </Sample>
    </>
  )
}
