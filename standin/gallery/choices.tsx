/*
 * Shows the controls for choosing: chips, radios, check boxes, a range, folding sections, a tree
 * of departments and coupons. Most of them share one set of ticked keys, which toggle changes and
 * from which each control reads whether it is chosen. The range keeps its own pair of prices.
 * Since the keys share one set, two controls with the same key would switch together.
 */
import { useState } from 'react'
import { Organization } from '~/components/company/Organization'
import { Coupon } from '~/components/coupons/Coupon'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { Accordion } from '~/components/kit/display/Accordion'
import { AtRate } from '~/components/kit/display/AtRate'
import { Tag } from '~/components/kit/display/Tag'
import { AtCheckbox } from '~/components/kit/forms/AtCheckbox'
import { AtRadio } from '~/components/kit/forms/AtRadio'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { RangeSlider } from '~/components/kit/forms/RangeSlider'
import { Segmented } from '~/components/kit/forms/Segmented'
import { Row, Sample } from './frame/Sample'

/**
 * Covers a tree three levels deep, a disabled department and one without departments below it. The
 * codes serve as keys in the ticked set, so they must differ from each other and from the labels
 * used there.
 */
const departments = [
  {
    DepartmentCode: '1',
    NameCn: '澜图智能装备有限公司',
    subDepartments: [
      { DepartmentCode: '11', NameCn: '华东销售中心', subDepartments: [{ DepartmentCode: '111', NameCn: '上海一部' }] },
      { DepartmentCode: '12', NameCn: '总裁办公室', disabled: true },
    ],
  },
  { DepartmentCode: '2', NameCn: '交付工程部' },
]
/**
 * Shared by the coupon samples; the last one adds its count and status by a spread and leaves this
 * object unchanged.
 */
const coupon = {
  PlanName: '差旅新客立减券',
  CcpAmounts: 50,
  CcpCode: 'A202603180001',
  ExpirationDate: '2026-12-31',
  PlanDescription: '每个订单限使用一张优惠券',
}

export default function Choices() {
  // Department 11 is ticked at first. The read-only type keeps the set from being changed in
  // place, which React would not notice.
  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set(['11']))
  // Lower and upper price; both are multiples of the slider's step of 50 and lie below its maximum
  // of 1200.
  const [prices, setPrices] = useState<[number, number]>([150, 600])
  // Adds a missing key and removes a present one. It starts from the set of the current render, so
  // of two calls in one event only the last would count.
  const toggle = (key: string) => {
    const next = new Set(ticked)
    // The result of delete tells whether the key was there. From {11}, toggling 含早 gives {11, 含早};
    // toggling it again deletes it and adds nothing.
    if (!next.delete(key)) next.add(key)
    setTicked(next)
  }
  // The two radios are one key: dear ticked or not. A click toggles it only if it changes the
  // choice: with dear unticked, clicking dear compares false with false and toggles, while
  // clicking cheap compares false with true and does nothing. Without this check, a click on the
  // chosen radio would switch to the other.
  return (
    <>
      <Sample name="Chip, AtRate">
        <Chips>
          {['协议酒店', '含早', '大床'].map((label) => (
            <Chip key={label} isChosen={ticked.has(label)} onClick={() => toggle(label)}>
              {label}
            </Chip>
          ))}
        </Chips>
        <AtRate value={3.2} size={15} />
      </Sample>
      <Sample name="AtRadio, AtCheckbox">
        <AtRadio
          options={[
            { label: '低价优先', value: 'cheap' },
            { label: '高价优先', value: 'dear' },
          ]}
          value={ticked.has('dear') ? 'dear' : 'cheap'}
          onClick={(value) => ticked.has('dear') === (value === 'cheap') && toggle('dear')}
        />
        <AtCheckbox
          options={['禁烟', '高层楼'].map((label) => ({ label, value: label, checked: ticked.has(label) }))}
          onChange={({ label }) => toggle(label)}
        />
      </Sample>
      <Sample name="CheckBox, Segmented">
        <Row>
          <CheckBox label="为自己预订" checked={ticked.has('self')} onChange={() => toggle('self')} />
          <CheckBox label="不可选" disabled checked={false} onChange={() => {}} />
          <CheckBox checked={ticked.has('direct')} onChange={() => toggle('direct')}>
            仅看<b>直飞</b>
          </CheckBox>
        </Row>
        <Row>
          <Segmented
            options={[
              { label: '单程', value: 0 },
              { label: '往返', value: 1 },
            ]}
          />
        </Row>
      </Sample>
      <Sample name="RangeSlider">
        <p>{`￥${prices.join('~')}`}</p>
        <RangeSlider label="价格" value={prices} max={1200} step={50} onChange={setPrices} />
      </Sample>
      <Sample name="Accordion: plain, open at first, isPart, own head">
        <Accordion title="所属组织" value="华东销售中心">
          <p>打开的内容</p>
        </Accordion>
        <Accordion accordion title="差旅政策">
          <p>打开的内容</p>
        </Accordion>
        <Accordion isPart renderPart="航班详情" htmlPart={<Tag tone="blue">含税价</Tag>}>
          <p>打开的内容</p>
        </Accordion>
        <Accordion
          showArrow
          showBorder={false}
          renderHeader={
            <>
              <b>退改签规则</b> <Tag tone="blue">协</Tag>
            </>
          }
        >
          <p>打开的内容</p>
        </Accordion>
      </Sample>
      <Sample name="Organization">
        <Organization
          departments={departments}
          checked={ticked}
          onChange={({ DepartmentCode }) => toggle(DepartmentCode)}
        />
      </Sample>
      <Sample bare name="Coupon: to choose, disabled, several, used">
        <Coupon data={coupon} checked={ticked.has('coupon')} onChange={() => toggle('coupon')} />
        <br />
        <Coupon data={coupon} disabled onChange={() => {}} />
        <br />
        <Coupon couponType={1} data={{ ...coupon, CouponQty: 3, UseStatus: 2 }} />
      </Sample>
    </>
  )
}
