/*
 * Shows cards and the small figures that stand in them, such as prices, tags, facts and the mark
 * between two times. All values are fixed, there is no state, and the one click handler does
 * nothing. The values are picked for their extremes: very long titles, missing texts, large and
 * negative amounts.
 */
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Logo } from '~/components/kit/display/Logo'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Transfer } from '~/components/kit/display/Transfer'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Highlighter } from '~/components/kit/text/Highlighter'
import { Row, Sample } from './frame/Sample'

export default function CardsAndFigures() {
  // Some values test a particular case. Price gets numbers and also a string, whose final zero a
  // number would lose. Transfer is drawn with no marks, with marks above and below, and with a
  // long name above only. The third fact has an undefined value, to show that its row is left out.
  // The search word aN occurs in the text only if case is ignored, and then twice: in GUANGZHOU
  // and in CAN. The cards go from a full head with text and button to one without a title and one
  // made of rows.
  return (
    <>
      <Sample name="Price">
        <Row>
          <Price value={1170} />
          <Price value={780} unit="起" />
          <Price value="12860000.50" size="medium" unit="/成人" />
          <Price value={-50} size="text" />
        </Row>
      </Sample>
      <Sample name="Tag: grey, blue, green, amber, red">
        <Row>
          <Tag>去程</Tag>
          <Tag tone="blue">企业专享</Tag>
          <Tag tone="green">审批通过</Tag>
          <Tag tone="amber">[违背]</Tag>
          <Tag tone="red">审批拒绝</Tag>
        </Row>
      </Sample>
      <Sample name="Transfer">
        {[{}, { text: '转', upper: '1h40m', lower: '青岛' }, { text: '停', upper: '呼和浩特白塔国际机场' }].map(
          (marks) => (
            <div key={marks.text} style={{ display: 'flex', alignItems: 'center', gap: '0.4rem' }}>
              <b>07:00</b>
              <Transfer {...marks} />
              <b>09:15</b>
            </div>
          ),
        )}
      </Sample>
      <Sample name="Facts: short, long, one left out">
        <Facts
          facts={[
            ['订单号', '1000126'],
            ['成本中心', '华东区域销售与客户成功中心（上海张江高科技园区第二办公楼）'],
            ['备注', undefined],
          ]}
        />
      </Sample>
      <Sample name="Logo, Face, Highlighter">
        <Row>
          <div style={{ width: '1.5rem' }}>
            <Logo />
          </div>
          <Face />
          <Highlighter textToHighlight="GUANGZHOU,CAN,CN" searchWords="aN" />
        </Row>
      </Sample>
      <Cards>
        <Card title="机票信息" text="已选择1人" required rightContent={<Button kind="link">退改签</Button>}>
          首都国际机场T3 - 虹桥国际机场T2
        </Card>
        <Card
          title="澜图智能装备有限公司华东区域销售中心二〇二六年第一季度客户拜访"
          rightContent={<Tag tone="green">审批通过</Tag>}
        >
          长标题换行
        </Card>
        <Card title="标题可点" showLine={false} rightContent={<Arrow />} onClick={() => {}} />
        <Card>没有标题的卡片，直接放内容。</Card>
        <Card rows>
          {['开票管理', '出差申请单列表', '服务单'].map((text) => (
            <div key={text} style={{ padding: '0.6rem 0' }}>
              {text}
            </div>
          ))}
        </Card>
      </Cards>
    </>
  )
}
