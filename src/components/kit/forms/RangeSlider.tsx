import styles from './RangeSlider.module.css'

type Range = [low: number, high: number]

interface RangeSliderProps {
  /** What is limited, such as "价格": names the two handles. */
  label: string
  value: Readonly<Range>
  min?: number
  max: number
  step?: number
  /** At every move. */
  onChange: (value: Range) => void
}

/** Two handles on one track; neither passes the other. */
export function RangeSlider({ label, value: [low, high], min = 0, max, step, onChange }: RangeSliderProps) {
  const share = (value: number) => `${((value - min) / (max - min || 1)) * 100}%`
  const handle = (name: string, value: number, limit: (wanted: number) => number, move: (to: number) => Range) => (
    <input
      type="range"
      aria-label={name + label}
      {...{ min, max, step, value }}
      onInput={({ currentTarget }) => {
        const allowed = limit(currentTarget.valueAsNumber)
        currentTarget.valueAsNumber = allowed
        onChange(move(allowed))
      }}
    />
  )
  return (
    // Where both lie at the right end, only the low one can move.
    <div className={styles.slider} data-on-top={low > (min + max) / 2 ? 'low' : 'high'}>
      <div className={styles.track}>
        <div className={styles.chosen} style={{ left: share(low), right: share(min + max - high) }} />
      </div>
      {handle(
        '最低',
        low,
        (wanted) => Math.min(wanted, high),
        (to) => [to, high],
      )}
      {handle(
        '最高',
        high,
        (wanted) => Math.max(wanted, low),
        (to) => [low, to],
      )}
    </div>
  )
}
