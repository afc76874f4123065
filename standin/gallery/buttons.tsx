/*
 * Shows the kinds of buttons and switches, each also in the states in which it cannot be used or
 * is busy. Most entries are fixed and have no effect when pressed; only the first two switches
 * react, and they share a single flag.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { FixedBtn } from '~/components/kit/buttons/FixedBtn'
import { ToggleSwitch } from '~/components/kit/buttons/ToggleSwitch'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Row, Sample } from './frame/Sample'

export default function Buttons() {
  // The first switch shows this flag and the second its opposite, so one is on whenever the other
  // is off, and pressing either flips both. That shows the two positions side by side at any time.
  // The third switch is fixed as on and disabled, and its handler does nothing.
  const [isOn, setOn] = useState(true)
  return (
    <>
      <Sample name="main, second">
        <Row>
          <Button large>提交</Button>
        </Row>
        <Row>
          <Button kind="second">取消订单</Button>
          <Button note="￥1170">立即支付</Button>
        </Row>
      </Sample>
      <Sample name="disabled, busy">
        <Row>
          <Button disabled>确定</Button>
          <Button busy>提交中</Button>
        </Row>
        <Row>
          <Button kind="second" disabled>
            取消订单
          </Button>
          <Button kind="second" busy>
            取消订单
          </Button>
        </Row>
      </Sample>
      <Sample name="ToggleSwitch: on, off, disabled">
        <Row>
          <ToggleSwitch checked={isOn} label="开具发票" onChange={() => setOn(!isOn)} />
          <ToggleSwitch checked={!isOn} label="因私" onChange={() => setOn(!isOn)} />
          <ToggleSwitch checked disabled label="停用" onChange={() => {}} />
        </Row>
      </Sample>
      <FixedBtn onClick={() => {}} />
      <Sample name="row, row-second, link">
        <Row>
          <Button kind="row">预订</Button>
          <Button kind="row-second">详情</Button>
          <Button kind="link">退改签</Button>
          <Button kind="link">
            明细
            <Iconfont icon="fold-down" />
          </Button>
        </Row>
        <Row>
          <Button kind="row" disabled>
            售罄
          </Button>
          <Button kind="row" busy>
            预订
          </Button>
          <Button kind="link" disabled>
            59秒后重发
          </Button>
        </Row>
      </Sample>
    </>
  )
}
