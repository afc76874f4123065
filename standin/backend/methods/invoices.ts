import { answer } from '../answer'
import type { InvoiceTitle, World } from '../world'

const ownTitles = (world: World, owner: string) =>
  [...world.invoiceTitles.values()].filter((title) => title.owner === owner)

answer('QelApi.CRM.InvoiceHeadGet', (_, { world, caller, ok }) =>
  ok({
    Detail: ownTitles(world, caller.userCode).map((title) => ({
      ID: title.id,
      InvoiceTypeID: title.kind,
      Headline: title.title,
      TaxpayerIDNr: title.taxNumber,
      RegistAddress: title.address,
      RegistTel: title.phone,
      IssueBankName: title.bank,
      InvoiceAccountNr: title.bankAccount,
      IsDefault: title.isDefault,
    })),
  }),
)

answer('QelApi.CRM.InvoiceHeadAdd', (asked, { world, caller, ok, refuse }) => {
  if (asked.ID && world.invoiceTitles.get(asked.ID)?.owner !== caller.userCode) return refuse('发票抬头不存在')
  const title: InvoiceTitle = {
    id: asked.ID || world.next('invoice title', 801),
    owner: caller.userCode,
    kind: asked.InvoiceTypeID,
    title: asked.HeadLine,
    taxNumber: asked.TaxpayerIDNr ?? '',
    address: asked.RegistAddress ?? '',
    phone: asked.RegistTel ?? '',
    bank: asked.IssueBankName ?? '',
    bankAccount: asked.InvoiceAccountNr ?? '',
    isDefault: asked.IsDefault,
  }
  if (title.isDefault) for (const other of ownTitles(world, caller.userCode)) other.isDefault = false
  world.invoiceTitles.set(title.id, title)
  return ok({ ID: title.id })
})

answer('QelApi.CRM.InvoiceHeadDelete', ({ ID }, { world, caller, ok, refuse }) => {
  if (world.invoiceTitles.get(ID)?.owner !== caller.userCode) return refuse('发票抬头不存在')
  world.invoiceTitles.delete(ID)
  return ok(null)
})
