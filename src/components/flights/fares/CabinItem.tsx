/*
 * Draws one fare with its price, remarks, rules and brand, and the button that books it.
 * `cabinFacts` works out the numbers from the offer and the company's grade in the session. The
 * rules are fetched only when RulePopup calls `getRule`; they are then kept in local state, laid
 * over the fare and handed back to the popup as its data. With `toChange` the cost of the change
 * takes the place of market price, saving and VIP prices.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import { showModal } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import { sessionState } from '~/services/core/session/sessionState'
import type { FareOffer } from '~/services/flights/fareOffers'
import { rulesOfFare } from '~/services/flights/rulesOfFare'
import { Brand } from './Brand'
import styles from './CabinItem.module.css'
import { cabinFacts } from './cabinFacts'
import { RulePopup } from './RulePopup'
import { VipPrice } from './VipPrice'

interface CabinItemProps {
  offer: FareOffer
  isAbroad?: boolean
  /** A ticket is changed: what that costs is shown in place of what the company saves. */
  toChange?: boolean
  /**
   * Called once the booking may go on, so after the question about a full fare where that is
   * asked.
   */
  onBook: () => void
  /** Asks what the change costs; given while that is not known yet. */
  onAskPrice?: () => void
}

/**
 * The awaited result is used as a yes or no: only a truthy one lets the booking go on.
 */
const acceptsFullFare = () =>
  showModal({
    content:
      '尊敬的客人，您好！您预订的是 Y 舱机票，请优先选择折扣票（如有可售）。若需预订全价票，请在订单备注中注明原因，以便审核。感谢您的配合！如有疑问，可随时联系客服。',
    confirmText: '继续预订',
    cancelText: '选择其他',
  })

/** Whether the fare is sold by the airline itself, and not by an agency. */
const isDirectSale = (agency = '') => /LH|AY|EK|SQ|AA/.test(agency)

/** A fare that can be booked. */
export function CabinItem({ offer, isAbroad = false, toChange, onBook, onAskPrice }: CabinItemProps) {
  const { fare, flights } = offer
  // Empty until the rules are fetched, so laying it over the fare changes nothing before that.
  const [rules, setRules] = useState<Awaited<ReturnType<typeof rulesOfFare>>>({})
  // Undefined while there is no session record; `cabinFacts` then treats the company as below
  // grade 1 and lists every grade that has a price.
  const grade = sessionState.record?.MyInfo.Result.Company.CompanyVipLevelDisplaName
  const { price, marketPrice, saving, grades, seatsLeft } = cabinFacts(offer, isAbroad, grade)
  // The last flight's agency stands for the whole trip. Without flights it is undefined, for which
  // `isDirectSale` answers false.
  const agency = flights.at(-1)?.AgencyCode
  // Each flight gets the same fare as its cabin. The fetched rules are spread last, so they win
  // over fields of the same name in the fare.
  const ruled = flights.map((flight) => ({ ...flight, selectedCabin: { ...fare, ...rules } }))

  // RulePopup waits for this before it opens, so the rules must be put into the state before the
  // promise resolves; otherwise the sheet would open without them.
  async function getRule() {
    showLoading({ title: '获取退改签...' })
    const found = await rulesOfFare(offer, isAbroad)
    hideLoading()
    setRules(found)
  }

  // The price has three forms: a link while `onAskPrice` is given, the change fee for a change
  // abroad, and otherwise the fare's price. For a change at home the total cost therefore stands
  // among the marks below. The rules take their short form, a line for each flight, only at home
  // and where `BriefRule.Change` is there; in other cases the cabin's name and a link open them.
  return (
    <div className={styles.item}>
      <div className={styles.head}>
        <div className={styles.prices}>
          {onAskPrice ? (
            <Button kind="link" onClick={onAskPrice}>
              获取改签费
            </Button>
          ) : (
            <Price
              value={toChange && isAbroad ? fare.ReissueAmt : price}
              unit={isAbroad ? (toChange ? '改签费' : '含税') : undefined}
            />
          )}
          {!toChange && (
            <>
              <span className={styles.pointer}>
                <Tag tone="blue">{fare.PromotionEventTitle || '企业专享'}</Tag>
              </span>
              {marketPrice !== undefined && <span className={styles.market}>市场价:{marketPrice}</span>}
            </>
          )}
        </div>
        {seatsLeft !== undefined && <span className={styles.seats}>剩{seatsLeft}张</span>}
        <Button
          kind="row"
          onClick={async () => {
            // A fare without `BookingYcabin` is booked at once, as the `||` then skips the dialog.
            if (!fare.BookingYcabin || (await acceptsFullFare())) onBook()
          }}
        >
          预订
        </Button>
      </div>
      <div className={styles.marks}>
        {toChange && !isAbroad && (
          <span>
            改期总费用：
            <Price value={fare.ReissueAmt} size="medium" />
          </span>
        )}
        {!toChange && saving > 0 && <Tag tone="green">企业省 {saving}元</Tag>}
        {!fare.IsConformPolicy && (
          <DescribeModal
            title="违反政策"
            content={fare.BreachPolicy?.map(({ Text }) => Text).join('\n')}
            renderContent={<Tag tone="amber">[违背]</Tag>}
          />
        )}
        {fare.BookingYcabin && <Tag>[全票价]</Tag>}
        {!toChange && grades.map((each) => <VipPrice key={each.grade} {...each} />)}
      </div>
      {isAbroad || !fare.BriefRule?.Change ? (
        <div className={styles.rule}>
          {fare.CabinName}
          {fare.FlightCOS}
          <RulePopup
            data={ruled}
            showDescribe={isAbroad}
            getRule={getRule}
            renderContent={
              <>
                退改签
                <Iconfont icon="more-right" />
              </>
            }
          />
          {isAbroad && (
            <span className={styles.agency}>
              {agency}
              {isDirectSale(agency) && ' NDC'}
            </span>
          )}
        </div>
      ) : (
        <RulePopup data={ruled} getRule={getRule} />
      )}
      <Brand brand={fare.SegmentFlightCabins?.[0]?.Brand} benefits={fare.JourneyBrands} />
    </div>
  )
}
