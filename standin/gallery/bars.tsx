import { Button } from '~/components/buttons/Button'
import { BottomBar } from '~/components/chrome/BottomBar'
import { Price } from '~/components/display/Price'
import { Icon } from '~/components/icons/Icon'
import { Sample } from './frame/Sample'

export default function Bars() {
  return (
    <Sample bare name="BottomBar">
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
              <Icon icon="fold-down" />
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
              <Icon icon="fold-down" />
            </Button>
          </>
        }
      >
        <Button>下一步</Button>
      </BottomBar>
    </Sample>
  )
}
