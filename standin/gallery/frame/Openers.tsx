/*
 * Draws a row of buttons from the keys of `popups` and mounts the component of the key last
 * pressed, until that component calls onClose.
 */
import { type ComponentType, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Row } from './Sample'

/** A button for each popup, which stays drawn until it closes itself. */
export function Openers({ popups }: { popups: Record<string, ComponentType<{ onClose: () => void }>> }) {
  const [open, setOpen] = useState('')
  // No popup may have the key '': it stands for closed, and the lookup then gives undefined.
  const Open = popups[open]
  return (
    <>
      <Row>
        {Object.keys(popups).map((name) => (
          <Button key={name} kind="row-second" onClick={() => setOpen(name)}>
            {name}
          </Button>
        ))}
      </Row>
      {Open && <Open onClose={() => setOpen('')} />}
    </>
  )
}
