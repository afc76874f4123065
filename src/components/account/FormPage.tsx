import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import styles from './FormPage.module.css'

interface FormPageProps {
  title: string
  /** A small text under the rows. */
  note?: string
  /** The text of the button. */
  action: string
  onSubmit?: () => void
  children: ReactNode
}

/** A page of a few rows and one button, which stands right under them: the keyboard leaves it in sight. */
export const FormPage = ({ title, note, action, onSubmit, children }: FormPageProps) => (
  <Page>
    <Navbar>{title}</Navbar>
    <Cards>
      <Card rows>{children}</Card>
      {note && <p className={styles.note}>{note}</p>}
      <Button large className={styles.action} onClick={onSubmit}>
        {action}
      </Button>
    </Cards>
  </Page>
)
