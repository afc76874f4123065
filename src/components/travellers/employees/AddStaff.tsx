import { useState } from 'react'
import type { ClientManInfo } from './ClientManInfo'
import { StepOne } from './StepOne'
import { StepThree } from './StepThree'
import { StepTwo } from './StepTwo'

interface AddStaffProps {
  store: ClientManInfo
  onBack: () => void
  /** Called when the new colleague has an account: the whole picker closes. */
  onClose: () => void
}

/** Enters a new colleague in three steps. The earlier steps stay below the shown one, as they were left. */
export default function AddStaff({ store, onBack, onClose }: AddStaffProps) {
  const [step, setStep] = useState(0)
  const leave = async () => (await store.leave()) && onBack()
  return (
    <>
      <StepOne store={store} onBack={leave} onConfirm={() => setStep(1)} />
      {step > 0 && <StepTwo store={store} onBack={() => setStep(0)} onConfirm={() => setStep(2)} />}
      {step > 1 && <StepThree store={store} onBack={() => setStep(1)} onConfirm={onClose} />}
    </>
  )
}
