/*
 * Lays out navigation bars and button bars in their different looks, one sample per group.
 * Everything here is static: the labels come from constants built once at module level, the
 * component holds no state, and no handler is attached to the button bars. The back and icon
 * buttons get a handler that does nothing.
 */
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './frame/gallery.module.css'
import { Sample } from './frame/Sample'

const none = () => {}
const trips = [{ title: '单程' }, { title: '往返' }, { title: '多程' }]
/**
 * The bars take objects with a title, so the plain strings are wrapped here: '全部' becomes { title:
 * '全部' }. Six entries, against three in trips, give the scrolling bar more to hold.
 */
const orders = ['全部', '待审批', '待付款', '已出票', '退票/改签', '已取消'].map((title) => ({ title }))
/**
 * The text of each entry goes with showText; trips and orders carry none.
 */
const cabins = [
  { title: '经济舱', text: '￥780起' },
  { title: '公务/头等舱', text: '￥2980起' },
]

export default function Chrome() {
  return (
    <>
      <Sample bare name="Navbar: plain, with buttons, long title">
        <Navbar onBack={none}>填写资料</Navbar>
        <Navbar
          showBorder
          rightContent={
            <>
              <IconButton icon="filter" label="筛选" onClick={none} />
              <IconButton icon="add-person" label="添加员工" onClick={none} />
            </>
          }
        >
          选择员工
        </Navbar>
        <Navbar showHome>澜图智能装备有限公司华东区域销售中心</Navbar>
      </Sample>
      <Sample bare name="Navbar: isDefault false, transparent">
        <Navbar isDefault={false} showHome>
          订单详情
        </Navbar>
        <div className={styles.picture}>
          <Navbar transparent isFirst>
            首页
          </Navbar>
        </div>
      </Sample>
      <Sample bare name="ButtonBar: raised, with text, three, plain, scroll, transparent, primary">
        <ButtonBar tabs={[{ title: '因公出行' }, { title: '因私出行' }]} />
        <br />
        <ButtonBar tabs={cabins} activeTab={1} showText />
        <br />
        <ButtonBar tabs={trips} activeTab={1} />
        <br />
        <ButtonBar plain tabs={trips} />
        <br />
        <ButtonBar plain scroll tabs={orders} activeTab={2} />
        <br />
        <ButtonBar transparent tabs={trips} activeTab={1} />
        <br />
        <ButtonBar transparent primary showText tabs={cabins} />
      </Sample>
    </>
  )
}
