import { type ReactNode, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { Opener } from '~/components/kit/popups/Opener'
import { cabinOf, type RuledLeg, ruleLines, summaryOf } from './fareRules'
import styles from './RulePopup.module.css'

const RuleSheet = lazySheet(() => import('./RuleSheet'))

interface RulePopupProps {
  /** The flights of a trip, in its order. */
  data?: readonly RuledLeg[]
  /** What opens the rules; without it a line for each flight says them in short. */
  renderContent?: ReactNode
  /** The rule is one text and no tables. */
  showDescribe?: boolean
  /** Loads the rules into `data`, and blocks the page meanwhile. A line calls it only where they are missing. */
  getRule?: () => Promise<unknown>
  className?: string
}

/** Baggage, refund and change of a fare. */
export function RulePopup({ data = [], renderContent, showDescribe, getRule, className }: RulePopupProps) {
  const [isOpen, setOpen] = useState(false)
  const isAsking = useRef(false)

  async function show(isThere = false): Promise<void> {
    if (isAsking.current) return
    isAsking.current = true
    try {
      if (!isThere) await getRule?.()
      setOpen(true)
    } finally {
      isAsking.current = false
    }
  }

  const close = () => setOpen(false)
  const text = ruleLines(data[0]?.selectedCabin?.Rule ?? '')
  return (
    <>
      {renderContent ? (
        <Opener className={className} onOpen={() => void show()}>
          {renderContent}
        </Opener>
      ) : (
        data.map((leg, place) => {
          const summary = summaryOf(data, place)
          return (
            summary && (
              <Opener
                key={place}
                className={classes(styles.line, className)}
                onOpen={() => void show(Boolean(cabinOf(leg)?.FareRule))}
              >
                {summary.direction && <span>{summary.direction}</span>}
                {summary.isAgreement && <Tag tone="blue">协</Tag>}
                <span className={styles.summary}>
                  <span className={styles.parts}>
                    {[summary.cabin, ...summary.conditions].map((part) => (
                      <span key={part}>{part}</span>
                    ))}
                  </span>
                </span>
                <Iconfont icon="more-right" className={styles.arrow} />
              </Opener>
            )
          )
        })
      )}
      {isOpen &&
        (showDescribe && renderContent ? (
          <FloatLayout defaultPopup title="退改签" onClose={close}>
            <p className={styles.text}>{text || '暂无'}</p>
          </FloatLayout>
        ) : (
          <RuleSheet legs={data} onRetry={getRule && (() => void show())} onClose={close} />
        ))}
    </>
  )
}
