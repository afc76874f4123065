import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './CheckSteps.module.css'

interface CheckStepsProps {
  icon: IconSource
  /** The address of a picture that stands in place of the icon. */
  picture?: string
  /** What the railway wants, and why. */
  heading: string
  reason: string
  steps: { title: ReactNode; subtitle: string; row: ReactNode }[]
  note?: string
  submitText: string
  onSubmit: () => void
}

/** Leads step by step through a check of the railway. */
export const CheckSteps = ({ icon, picture, heading, reason, steps, note, submitText, onSubmit }: CheckStepsProps) => (
  <Cards>
    <div className={styles.head}>
      {picture ? (
        <img src={picture} alt="" className={styles.picture} />
      ) : (
        <Iconfont icon={icon} size={32} className={styles.icon} />
      )}
      <h2>{heading}</h2>
      <p>{reason}</p>
    </div>
    {steps.map(({ title, subtitle, row }, place) => (
      <Card key={subtitle} rows>
        <div className={styles.step}>
          <span>{place + 1}</span>
          <h3>{title}</h3>
          <p>{subtitle}</p>
        </div>
        {row}
      </Card>
    ))}
    {note && <p className={styles.note}>{note}</p>}
    <Button large className={styles.submit} onClick={onSubmit}>
      {submitText}
    </Button>
  </Cards>
)
