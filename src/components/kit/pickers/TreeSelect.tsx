/*
 * Shows a tree as a flat list of indented rows. On each render `unfold` walks the tree and skips
 * what lies below folded nodes. The arrow button changes the `folded` set and thereby the rows,
 * while the name button reports the node to the owner, who holds the chosen `value`.
 */
import { useState } from 'react'
import { Tick } from '~/components/kit/forms/Tick'
import { IconButton } from '~/components/kit/icons/IconButton'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { units } from '~/platform/units'
import styles from './TreeSelect.module.css'

interface TreeNode {
  /**
   * Identifies the node for folding and for `value`, so it must be unique in the whole tree, not
   * just among siblings.
   */
  code: string
  name: string
  /**
   * `this` gives children the same extended type as their parent, so `onChange` hands over a full
   * `Node` from any depth.
   */
  children?: readonly this[] | null
}

interface TreeSelectProps<Node extends TreeNode> {
  treeList: readonly Node[]
  /** The code of the chosen node. */
  value?: string
  onChange: (node: Node) => void
}

/** The nodes in sight with their depth. */
function unfold<Node extends TreeNode>(nodes: readonly Node[], folded: ReadonlySet<string>, depth = 0) {
  const rows: { node: Node; depth: number }[] = []
  for (const node of nodes) {
    // A parent comes before its children. The depth sets the indent: 24 at depth 0, 104 at depth
    // 2.
    rows.push({ node, depth })
    if (node.children && !folded.has(node.code)) rows.push(...unfold(node.children, folded, depth + 1))
  }
  return rows
}

/** Chooses a node of a tree, which stands unfolded at first. */
export function TreeSelect<Node extends TreeNode>({ treeList, value, onChange }: TreeSelectProps<Node>) {
  // Holds the folded codes, not the open ones, so nodes that arrive later are open too.
  const [folded, setFolded] = useState<ReadonlySet<string>>(new Set())
  function fold(code: string): void {
    const next = new Set(folded)
    // `delete` returns false when the code was absent, and then it is added. Codes of folded
    // descendants stay in the set, so they are still folded when their parent opens again.
    if (!next.delete(code)) next.add(code)
    setFolded(next)
  }
  return (
    <ListView
      data={unfold(treeList, folded)}
      renderEmpty={<NoData />}
      renderRow={({ node, depth }) => (
        <div className={styles.node} style={{ paddingLeft: units(24 + depth * 40) }}>
          {node.children?.length ? (
            <IconButton
              className={styles.fold}
              icon={folded.has(node.code) ? 'arrow-right' : 'arrow-down'}
              label={`${folded.has(node.code) ? '展开' : '收起'}${node.name}`}
              size={14}
              onClick={() => fold(node.code)}
            />
          ) : (
            <span className={styles.leaf} />
          )}
          <button
            type="button"
            className={styles.name}
            aria-pressed={node.code === value}
            onClick={() => onChange(node)}
          >
            {node.name}
            {node.code === value && <Tick checked />}
          </button>
        </div>
      )}
    />
  )
}
