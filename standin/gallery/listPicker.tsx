/*
 * Opens ListPicker in its different uses: a long list, several choices, groups with a search,
 * letters, and the empty, loading and failed states. Openers draws a button for each key of
 * `pickers` and mounts the entry as a component. The data is made up here once, when the module
 * loads, and delayed replies stand for the backend.
 */
import { type ComponentType, useState } from 'react'
import { ListPicker } from '~/components/kit/pickers/ListPicker'
import { showToast } from '~/platform/overlay'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import { Openers } from './frame/Openers'
import { Sample } from './frame/Sample'

interface Centre {
  CostID: number
  CostName: string
}
interface Person {
  PersonCode: string
  PersonName: string
  DepartmentName: string
  PolicyID: number
}

const regions = new Intl.DisplayNames('zh-CN', { type: 'region' })
/**
 * Tries all 676 pairs of letters and keeps those that have a Chinese region name; for an unknown
 * code `of` returns the code itself, which the filter drops. The first letter changes fastest:
 * index 0 is AA, 1 is BA and 26 is AB. Rows with the same first letter are therefore not adjacent.
 */
const countries = Array.from({ length: 26 * 26 }, (_, index) =>
  String.fromCharCode(65 + (index % 26), 65 + Math.floor(index / 26)),
)
  .map((Code) => ({ Code, CName: regions.of(Code) ?? Code }))
  .filter(({ Code, CName }) => CName !== Code)

/**
 * setTimeout passes `reply` to resolve after 600 ms. A failed reply also resolves, since failure
 * is a value here and not a rejection.
 */
const later = <T,>(reply: Reply<T>) => new Promise<Reply<T>>((resolve) => setTimeout(resolve, 600, reply))
const places = ['华东', '华南', '华北', '西南', '东北']
const works = ['销售中心', '交付工程部', '品牌市场部', '售前方案部', '企业差旅与客户成功联合业务拓展部（含外派人员）']
/**
 * `works` has five entries but the index runs modulo 7, so remainders 5 and 6 fall back to
 * 'Center': index 0 gives 华东销售中心 1, index 5 gives 华东Center 6.
 */
const centres: Centre[] = Array.from({ length: 3000 }, (_, index) => ({
  CostID: index + 1,
  CostName: `${places[index % 5]}${works[index % 7] ?? 'Center'} ${index + 1}`,
}))
/**
 * The fourth and eighth people get policy 2, the others policy 1. The picker for several people
 * starts with the first two chosen, so canChoose refuses those two until the first chosen person
 * is no longer of policy 1.
 */
const people: Person[] = [
  '陈思远',
  '林若溪',
  '方亦然',
  '顾清和',
  '许嘉宁',
  '周启明',
  '沈知行',
  'Alexander Wolfeschlegelsteinhausen',
].map((PersonName, index) => ({
  PersonCode: String(index),
  PersonName,
  DepartmentName: `${places[index % 5]}${works[index % 5]}`,
  PolicyID: index % 4 === 3 ? 2 : 1,
}))

const pickers: Record<string, ComponentType<{ onClose: () => void }>> = {
  'One of 3,000': ({ onClose }) => (
    <ListPicker
      title="成本中心"
      placeholder="查找成本中心"
      rows={centres}
      keyOf={({ CostID }) => CostID}
      textOf={({ CostName }) => CostName}
      value={3}
      onChange={({ CostName }) => showToast({ title: CostName })}
      onClose={onClose}
    />
  ),
  'Several people': ({ onClose }) => (
    <ListPicker
      multiple
      title="选择员工"
      placeholder="请输入员工姓名进行搜索"
      rows={people}
      keyOf={({ PersonCode }) => PersonCode}
      textOf={({ PersonName }) => PersonName}
      noteOf={({ DepartmentName }) => DepartmentName}
      value={people.slice(0, 2)}
      canChoose={(person, [first]) => !first || person.PolicyID === first.PolicyID}
      onChange={(chosen) => showToast({ title: `${chosen.length}人` })}
      onClose={onClose}
    />
  ),
  'Groups, and a search by the backend': ({ onClose }) => {
    // A hook is allowed here because Openers renders the entry as a component. Clearing the recent
    // cities lasts until the popup closes; the next opening starts with both again.
    const [recent, setRecent] = useState(['上海', '深圳'])
    return (
      <ListPicker
        title="城市列表"
        placeholder="北京 / beijing / bj / bjs"
        groups={[
          { title: '最近使用', rows: recent, onClear: () => setRecent([]) },
          { title: '热门城市', rows: ['北京', '上海', '广州', '深圳', '成都', '呼伦贝尔海拉尔', '乌鲁木齐'] },
        ]}
        search={(text) => later(answered([`${text}首都国际机场`, `${text}大兴国际机场`]))}
        keyOf={(city) => city}
        textOf={(city) => city}
        value="上海"
        onChange={(city) => showToast({ title: city })}
        onClose={onClose}
      />
    )
  },
  'With letters': ({ onClose }) => (
    <ListPicker
      title="选择国籍"
      placeholder="输入关键字"
      rows={countries}
      keyOf={({ Code }) => Code}
      textOf={({ CName }) => CName}
      letterOf={({ Code }) => Code.slice(0, 1)}
      matches={({ Code, CName }, text) => `${Code} ${CName}`.includes(text.toUpperCase())}
      value="CN"
      onChange={({ CName }) => showToast({ title: CName })}
      onClose={onClose}
    />
  ),
  // The names used in these three entries are declared further down. That works because they are
  // read only when an entry renders, after the whole module has run.
  Empty: ({ onClose }) => <Centres rows={[]} onClose={onClose} />,
  Loading: ({ onClose }) => <Centres rows={forever} onClose={onClose} />,
  Failed: ({ onClose }) => <Centres rows={failing} onClose={onClose} />,
}

/**
 * This promise never settles, which holds the picker in its loading state.
 */
const forever = () => new Promise<Reply<Centre[]>>(() => {})
const failing = () => later<Centre[]>(unreachable)

/**
 * `rows` is either the array itself or a function that promises a reply.
 */
const Centres = ({ rows, onClose }: { rows: Centre[] | typeof forever; onClose: () => void }) => (
  <ListPicker
    title="成本中心"
    rows={rows}
    keyOf={({ CostID }) => CostID}
    textOf={({ CostName }) => CostName}
    emptyText="暂无成本中心信息"
    onChange={() => {}}
    onClose={onClose}
  />
)

export default function ListPickers() {
  return (
    <Sample name="ListPicker">
      <Openers popups={pickers} />
    </Sample>
  )
}
