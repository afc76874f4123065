/** Invoices and tickets that an expense can carry. */
export const invoiceTypes = [
  { id: 1, value: 'Vat', name: '增值税普通发票(纸质)' },
  { id: 2, value: 'VatElectronic', name: '增值税普通发票(电子)' },
  { id: 3, value: 'VatRoll', name: '增值税普通发票(卷票)' },
  { id: 4, value: 'VatSpecial', name: '增值税专用发票(纸质)' },
  { id: 5, value: 'VatFreight', name: '增值税电子普通发票(客运服务)' },
  { id: 6, value: 'VatToll', name: '增值税电子普通发票(通行费)' },
  { id: 7, value: 'Flight', name: '航空运输电子客票行程单(国内)' },
  { id: 8, value: 'TrainTicket', name: '火车票(国内)' },
  { id: 9, value: 'Bus', name: '客运汽车票(国内)' },
  { id: 10, value: 'Taxi', name: '出租车票' },
  { id: 11, value: 'Ship', name: '船票' },
  { id: 12, value: 'Quota', name: '定额发票' },
  { id: 13, value: 'General', name: '机打发票' },
  { id: 14, value: 'Toll', name: '通行费发票' },
  { id: 19, value: 'Other', name: '其他' },
]
