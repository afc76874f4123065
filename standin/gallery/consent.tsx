/*
 * Shows the consent dialog afresh on each tap, by removing the stored agreement first and mounting
 * AppRule afterwards.
 */
import { useState } from 'react'
import { AppRule } from '~/components/account/consent/AppRule'
import { Button } from '~/components/kit/buttons/Button'
import { storage } from '~/platform/storage'
import { Sample } from './frame/Sample'

export default function ConsentDialog() {
  const [isOpen, setOpen] = useState(false)
  return (
    <Sample name="AppRule: until the user has agreed">
      <Button
        kind="row"
        onClick={() => {
          storage.remove('AgreePrivacy')
          setOpen(false)
          // React batches the updates of one handler, so setting false and then true together
          // would leave a mounted AppRule in place. The timer lets false render first, which
          // unmounts it and lets it start anew.
          setTimeout(() => setOpen(true))
        }}
      >
        首次打开
      </Button>
      {isOpen && <AppRule />}
    </Sample>
  )
}
