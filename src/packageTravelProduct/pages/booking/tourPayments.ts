import { mapReply, type Reply } from '~/services/core/backend/reply'
import { type Balance, readLedgers } from '~/services/payments/ledgers'
import { offeredPayments, type PaymentOption, PayWay, paymentPair } from '~/services/payments/paymentMethods'

export interface TourPayment extends PaymentOption {
  /** What an order may cost at most, and what the user reads when it costs more. */
  limit?: { balance: Balance; refusal: string }
}

/** The ways of paying to which the user has the right, and for which the company has an account. */
export async function getLedgers(companyCode: string): Promise<Reply<TourPayment[]>> {
  return mapReply(await readLedgers(companyCode), ({ firstCash: cash, credit }) => {
    const ledgers: TourPayment[] = []
    function offer(way: PayWay, details?: Pick<TourPayment, 'text' | 'limit'>): void {
      const offered = offeredPayments().find(({ method }) => method === way)
      if (offered) ledgers.push({ ...paymentPair(way), name: offered.text, ...details })
    }
    offer(PayWay.Now)
    if (cash !== undefined)
      offer(PayWay.CashAccount, {
        text: `(账户余额：￥${cash})`,
        limit: { balance: cash, refusal: '现金账户不足' },
      })
    if (credit !== undefined)
      offer(PayWay.Month, {
        text: `(企业额度剩余：￥${credit})`,
        limit: { balance: credit, refusal: '企业剩余额度不足' },
      })
    return ledgers
  })
}
