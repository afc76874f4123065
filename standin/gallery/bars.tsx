/*
 * Lays out the bars of buttons for the foot of a page in the combinations that strain their
 * layout. Everything is fixed: there is no state, and the buttons are given no handlers, so
 * pressing them changes nothing here.
 */
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { Sample } from './frame/Sample'

export default function Bars() {
  // The same bar appears with a short amount and a long one, to show whether the figure, the link
  // to the details and the main button still fit on one line. Price gets a number in the first
  // case and a string in the second, which keeps the final zero of 1286000.50. The toolbars differ
  // in having icon entries beside the buttons or buttons alone, one of them busy.
  return (
    <Sample bare name="BottomBar, Toolbar">
      <BottomBar>
        <Button>确定</Button>
      </BottomBar>
      <BottomBar>
        <Button kind="second">取消订单</Button>
        <Button note="￥1170">立即支付</Button>
      </BottomBar>
      <BottomBar
        start={
          <>
            <span>
              应付金额：
              <Price value={1170} />
            </span>
            <Button kind="link">
              明细
              <Iconfont icon="fold-down" />
            </Button>
          </>
        }
      >
        <Button>下一步</Button>
      </BottomBar>
      <BottomBar
        start={
          <>
            <span>
              应付金额：
              <Price value="1286000.50" />
            </span>
            <Button kind="link">
              明细
              <Iconfont icon="fold-down" />
            </Button>
          </>
        }
      >
        <Button>下一步</Button>
      </BottomBar>
      <Toolbar
        deuceList={[
          { icon: 'ticket-refund', text: '我要退票' },
          { icon: 'rules', text: '我要改签', badge: true },
        ]}
        buttonList={[{ text: '催TA一下' }, { text: '申请发票', primary: true }]}
      />
      <Toolbar
        buttonList={[
          { text: '取消退票', mode: 'noborder' },
          { text: '审批拒绝', mode: 'light' },
          { text: '审批通过', mode: 'primary', busy: true },
        ]}
      />
    </Sample>
  )
}
