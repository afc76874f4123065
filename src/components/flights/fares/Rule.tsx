/*
 * Draws one kind of fare rule as a table for each flight, with the route as its caption. `rowsOf`
 * turns the rule into pairs of condition and value, so that baggage, refund and change can share
 * one layout. With `showText` the title becomes an accordion holding the airline's text for each
 * flight; the tables stand below it either way.
 */
import { classes } from '~/components/kit/classes'
import { Accordion } from '~/components/kit/display/Accordion'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RichText } from '~/components/kit/text/RichText'
import { formatHtml } from '~/services/core/values/formatHtml'
import { yuan } from '~/services/core/values/money'
import type { FareRule } from '~/services/methods/flights'
import { cabinOf, type RuledLeg, routeOf } from './fareRules'
import styles from './Rule.module.css'

interface RuleProps {
  title: string
  /**
   * Decides which part of the rule `rowsOf` reads. All kinds but baggage also get the `fees`
   * style.
   */
  kind: 'baggage' | 'refund' | 'change'
  legs: readonly RuledLeg[]
  /** The airline's own text can be unfolded. */
  showText?: boolean
}

/**
 * Baggage is a single text, split at the full-width semicolon into at most one row: "20KG；1件"
 * gives 20KG on the left and 1件 on the right. Without a text, or with nothing before the first
 * semicolon, there is no row.
 */
function rowsOf(kind: RuleProps['kind'], rule: FareRule | null | undefined): [string, string][] {
  if (kind === 'baggage') {
    const [first = '', second = ''] = rule?.Baggage?.split('；') ?? []
    return first ? [[first, second]] : []
  }
  // Each detail gives a row with its condition and the adult's fee per person. A missing rule or
  // list gives no rows, which is no error: the table then says that there is nothing.
  const details = kind === 'refund' ? rule?.RefundDetails : rule?.ChangeDetails
  return details?.map(({ Content, AdultFee }) => [Content, `${yuan(AdultFee)}/人`]) ?? []
}

/** One kind of rule for all flights of a trip. */
export function Rule({ title, kind, legs, showText }: RuleProps) {
  const name = (
    <span className={styles.title}>
      <Iconfont icon="rules" /> {title}
    </span>
  )
  return (
    <section className={styles.rule}>
      {showText ? (
        <Accordion title={name} value="航空公司原文" showBorder={false}>
          {legs.map((leg, place) => (
            <div key={place} className={styles.original}>
              <h3>{routeOf(leg)}</h3>
              <RichText content={formatHtml(cabinOf(leg)?.FareRule?.AllContent) || '暂无'} />
            </div>
          ))}
        </Accordion>
      ) : (
        <div className={styles.head}>{name}</div>
      )}
      {legs.map((leg, place) => {
        // The cabin or its rule may be missing; `rowsOf` takes null and undefined alike, so such a
        // flight keeps its caption and gets the placeholder row.
        const rows = rowsOf(kind, cabinOf(leg)?.FareRule)
        return (
          <table key={place} className={classes(styles.table, kind !== 'baggage' && styles.fees)}>
            <caption>{routeOf(leg)}</caption>
            <tbody>
              {rows.map(([condition, value], row) => (
                <tr key={row}>
                  <td>{condition}</td>
                  <td>{value}</td>
                </tr>
              ))}
              {rows.length === 0 && (
                <tr>
                  <td>暂无</td>
                </tr>
              )}
            </tbody>
          </table>
        )
      })}
    </section>
  )
}
