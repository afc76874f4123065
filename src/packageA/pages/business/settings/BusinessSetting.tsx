import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'

/** How the bookings of an application would be settled: a sketch, nothing of it is kept. */
export const BusinessSetting = ({ onBack }: { onBack?: () => void }) => (
  <>
    <Cards>
      <Card rows title="预定设置">
        <RadioItem
          label="机票"
          list={[
            { value: 0, label: '各自预定' },
            { value: 1, label: '统一预定' },
          ]}
        />
        <PickerItem
          required
          label="预定人"
          placeholder="请选择"
          range={[
            { value: 1, label: '出差人本人' },
            { value: 2, label: '部门秘书' },
          ]}
        />
      </Card>
    </Cards>
    <Toolbar
      buttonList={[
        { text: '取消', onClick: onBack },
        { text: '提交', primary: true },
      ]}
    />
  </>
)
