import { CountDown } from '~/components/kit/display/CountDown'
import { momentOf } from '~/services/core/values/dates'

interface SaleCountDownProps {
  /** When the sale ends, as the backend writes it; without it nothing is shown. */
  end: string | undefined
  prefix?: string
  suffix?: string
  className?: string
}

/** What is left of a sale, in hours, minutes and seconds. */
export function SaleCountDown({ end, prefix, suffix, className }: SaleCountDownProps) {
  const moment = momentOf(end)
  if (Number.isNaN(moment)) return null
  return (
    <span className={className}>
      {prefix}
      <CountDown
        key={moment}
        end={moment}
        format="{h}时{m}分{s}秒"
        isCard={false}
        timeoutText={suffix ? undefined : '已结束'}
      />
      {suffix}
    </span>
  )
}
