/*
 * Lets a cost centre be chosen and a fee of 99.99 be split among cost centres. The choice made in
 * the first row is kept in state and handed to AllotFee as its default. The lines confirmed there
 * replace the earlier ones, are listed on the page and go back in when AllotFee is next opened.
 */
import { useState } from 'react'
import AllotFee from '~/components/booking/AllotFee'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'
import { Row, Sample } from './frame/Sample'

/** The list of cost centres is that of whoever is signed in. */
export default function Costs() {
  // Id 0 stands until a choice is made. The callback delivers CostID and CostName, which are
  // mapped to this shape because AllotFee takes the same object as defaultCost.
  const [cost, setCost] = useState({ CostCenterID: 0, CostCenterInfo: '' })
  const [lines, setLines] = useState<PSOCostCenter[]>([])
  // AllotFee is mounted only while this is true, so its own component state ends with it and only
  // the confirmed lines outlive it. Confirming stores the lines; closing is left to onBack.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Sample name="CostCenterItem: to choose, settled by an application" bare>
        <Card rows>
          <CostCenterItem
            value={cost.CostCenterID}
            text={cost.CostCenterInfo}
            onChange={({ CostID, CostName }) => setCost({ CostCenterID: CostID, CostCenterInfo: CostName })}
          />
          <CostCenterItem isEditing={false} value={1} text="华东销售中心" onChange={() => {}} />
        </Card>
      </Sample>
      <Sample name="AllotFee">
        <Row>
          <Button kind="row-second" onClick={() => setOpen(true)}>
            分摊99.99元
          </Button>
        </Row>
        {lines.map(({ SeqNr, CostCenterInfo, Amount, Percentage }) => (
          <p key={SeqNr}>
            {CostCenterInfo} ￥{Amount} {Percentage}%
          </p>
        ))}
        {isOpen && (
          <AllotFee
            totalPrice={99.99}
            PSOCostCenters={lines}
            defaultCost={cost}
            onConfirm={setLines}
            onBack={() => setOpen(false)}
          />
        )}
      </Sample>
    </>
  )
}
