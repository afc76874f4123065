/*
 * Builds the gallery page for popups, toasts, prompts, rich text and picture picking. Each popup
 * is a small component in the `popups` record that receives one callback, `onClose`, and passes it
 * to whichever buttons or events should end it. `Popups` hands the whole record to `Openers` and
 * renders the other samples in place. The sample texts are shared: `paragraphs` fills both a sheet
 * and a full page, and `rules` goes to both a dialog and `RichText`. Only the picked images are
 * state of the page itself.
 */
import { type ComponentType, useState } from 'react'
import { ApprovalDialog } from '~/components/approvals/ApprovalDialog'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { ImagePicker, type PickedImage } from '~/components/kit/pictures/ImagePicker'
import { ActionSheet } from '~/components/kit/popups/ActionSheet'
import { AtModal } from '~/components/kit/popups/AtModal'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { Prompt } from '~/components/kit/popups/Prompt'
import { RichText } from '~/components/kit/text/RichText'
import { showModal } from '~/platform/dialog'
import { showLoading, showToast } from '~/platform/overlay'
import { Openers } from './frame/Openers'
import { Row, Sample } from './frame/Sample'

/**
 * There is no prop that says whether the popup is open. An entry can only ask to be gone through
 * `onClose`, so whoever renders it must mount and remove it.
 */
type Popup = ComponentType<{ onClose: () => void }>

/**
 * The index starts at 0, so the texts run from 第1条 to 第12条. That number is the only difference
 * between them, and it keeps them unique, which matters because the text itself serves as the
 * React key in both lists below.
 */
const paragraphs = Array.from(
  { length: 12 },
  (_, index) => `第${index + 1}条 起飞前24小时以上，每张收取票面价5%的退票费。`,
)

/**
 * Mixes a heading, a list, a coloured font, a table and a script element in one string, so that
 * `AtModal` and `RichText` are shown with the same varied markup.
 */
const rules = `<h3>退票</h3><ul><li>起飞前 <b>24小时</b> 以上：5%</li><li>其余：<font color="#B02A2A">不得退票</font></li></ul>
<table><tr><th>舱位</th><th>改期</th></tr><tr><td>经济舱</td><td>¥100</td></tr></table><script>alert(1)</script>`

/**
 * Entries must be rendered as components and not called as plain functions, because two of them
 * use hooks. Where a popup has both a button of its own and a way to close, both lead to the same
 * `onClose`, so either ends it.
 */
const popups: Record<string, Popup> = {
  'Sheet as high as its content': ({ onClose }) => (
    <FloatLayout
      defaultPopup
      title="价格明细"
      onClose={onClose}
      renderFooter={
        <BottomBar start="应付金额：">
          <Button onClick={onClose}>下一步</Button>
        </BottomBar>
      }
    >
      <p>成人票价 ¥ 1120</p>
      <p>机建+燃油费 ¥ 70</p>
    </FloatLayout>
  ),
  'Sheet with long content': ({ onClose }) => (
    <FloatLayout defaultPopup title="中国南方航空股份有限公司国内运输总条件" renderLeftText="清空" onClose={onClose}>
      {paragraphs.map((text) => (
        <p key={text} style={{ padding: '0.5rem 0' }}>
          {text}
        </p>
      ))}
    </FloatLayout>
  ),
  'Half sheet': ({ onClose }) => (
    <FloatLayout
      halfPopup
      title="筛选"
      headfix={<p style={{ padding: '0 0.7rem 0.5rem' }}>已选 2 项</p>}
      onClose={onClose}
    >
      短
    </FloatLayout>
  ),
  'Full screen': ({ onClose }) => (
    <PopupPage
      title="退票规则"
      onBack={onClose}
      footer={
        <BottomBar>
          <Button onClick={onClose}>确定</Button>
        </BottomBar>
      }
    >
      <Cards>
        {paragraphs.map((text) => (
          <Card key={text}>{text}</Card>
        ))}
      </Cards>
    </PopupPage>
  ),
  // Confirming and dismissing both call `onClose`, so the answer makes no difference to this
  // sample.
  Dialog: ({ onClose }) => (
    <AtModal
      title="温馨提示"
      content="航班临近起飞时间，请先到值机柜台确认仍可值机后再预订。"
      confirmText="同意预定"
      onConfirm={onClose}
      onClose={onClose}
    />
  ),
  'Dialog with markup and a close mark': ({ onClose }) => (
    <AtModal title="退改签规则" content={rules} showClose showAction={false} wide onClose={onClose} />
  ),
  'Dialog over a sheet': ({ onClose }) => {
    // The second layer's flag lives inside the first layer's component. Removing the sheet
    // therefore drops the flag too, and the next opening starts with the sheet alone.
    const [isAsking, setAsking] = useState(false)
    // The two layers close separately: the inner `onClose` only clears `isAsking`, which leaves
    // the sheet standing, while the outer one ends the whole sample. The cancel action has no
    // `onClick` of its own, so the inner dialog goes away only through its `onClose`.
    return (
      <FloatLayout defaultPopup title="第一层" onClose={onClose}>
        <Button onClick={() => setAsking(true)}>打开第二层</Button>
        {isAsking && (
          <AtModal
            title="第二层"
            content="返回键只关闭最上面的一层。"
            action={[
              { text: '提示', onClick: () => showToast({ title: '一句话提示' }) },
              { text: '关闭', type: 'cancel', primary: true },
            ]}
            onClose={() => setAsking(false)}
          />
        )}
      </FloatLayout>
    )
  },
  'Opinion, agreeing': ({ onClose }) => (
    <ApprovalDialog result="Agree" subject="陈思远提交的出差申请单" onConfirm={onClose} onClose={onClose} />
  ),
  'Opinion, rejecting': ({ onClose }) => (
    <ApprovalDialog result="Reject" required onConfirm={onClose} onClose={onClose} />
  ),
  'Plain question': ({ onClose }) => {
    // The state value is not used. `useState` serves to run the initializer on mount and not on
    // later renders, so a re-render does not ask the question again. `onClose` follows once the
    // promise fulfils, whichever answer was given.
    useState(() => void showModal({ title: '提示', content: '确定要移除该账户吗？' }).then(onClose))
    // `showModal` is called as a function and puts up the question itself, so this component has
    // nothing to draw.
    return null
  },
  'Action sheet': ({ onClose }) => (
    <ActionSheet
      title="上传名片"
      isAverage
      listItem={[
        { title: '拍照', icon: 'camera', file: { accept: 'image/*', capture: 'environment', onChange: onClose } },
        { title: '从相册选择', icon: 'album', file: { accept: 'image/*', onChange: onClose } },
      ]}
      onClose={onClose}
    />
  ),
  'Action sheet, vertical': ({ onClose }) => (
    <ActionSheet
      vertical
      listItem={['电话咨询', '在线客服', '留言'].map((title) => ({ title, onClick: onClose }))}
      onClose={onClose}
    />
  ),
}

export default function Popups() {
  // The page owns the list and `ImagePicker` gets it back through `files`. Without `setFiles` as
  // `onChange`, a picked image would not reach the next render.
  const [files, setFiles] = useState<PickedImage[]>([])
  return (
    <>
      <Sample name="FloatLayout, PopupPage, AtModal, ActionSheet, showModal">
        <Openers popups={popups} />
      </Sample>
      <Sample name="showToast, showLoading: one takes the place of the other">
        <Row>
          <Button kind="row-second" onClick={() => showToast({ title: '手机号码格式不正确' })}>
            Toast
          </Button>
          <Button
            kind="row-second"
            onClick={() => {
              // No call here takes the mask away. It stands until the toast replaces it, 1500 ms
              // later.
              showLoading({ title: '订单提交中...' })
              setTimeout(() => showToast({ title: '提交成功' }), 1500)
            }}
          >
            Mask, then toast
          </Button>
        </Row>
      </Sample>
      <Sample name="Prompt">
        <div style={{ display: 'flex', justifyContent: 'space-between' }}>
          <Prompt>
            机票价格 ¥1120
            <br />
            机建+燃油费 ¥70
          </Prompt>
          <Prompt render="服务费">按每张机票收取，退票时不退还。改签后的机票再次退票时，同样不退还。</Prompt>
          <Prompt>机建+燃油费 ¥70</Prompt>
        </div>
      </Sample>
      <Sample name="RichText">
        <RichText content={rules} />
        <RichText content='不可离开时，<a href="https://example.com"><b>航司官网</b></a>只是文字' links={false} />
      </Sample>
      <Sample name="ImagePicker">
        <ImagePicker files={files} max={5} text="上传图片，最多上传5张" onChange={setFiles} />
      </Sample>
    </>
  )
}
