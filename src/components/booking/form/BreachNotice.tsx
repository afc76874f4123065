import { Tips } from '~/components/kit/display/Tips'
import { showNotice } from '~/platform/dialog'

/** What was chosen, such as "航班", breaks the travel policy; a tap tells which rules. */
export const BreachNotice = ({ chosen, content }: { chosen: string; content: string }) => (
  <Tips
    tone="amber"
    text={`您所选的${chosen}已违背差旅政策`}
    onClick={() => void showNotice(content || '暂无', { title: '违反政策' })}
  />
)
