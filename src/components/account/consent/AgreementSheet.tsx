import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { AgreementContent, type AgreementContentProps, titles } from './AgreementContent'

interface AgreementSheetProps extends AgreementContentProps {
  title?: string
  onClose: () => void
}

/** The agreement or the policy over the page that asks for it. */
export default function AgreementSheet({ title, onClose, ...content }: AgreementSheetProps) {
  return (
    <FloatLayout halfPopup title={title ?? titles[content.text]} onClose={onClose}>
      <AgreementContent {...content} />
    </FloatLayout>
  )
}
